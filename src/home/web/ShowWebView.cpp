/*
 * Does nothing but hand ShowWebView to the CLASS macro.
 */
#include "home/web/ShowWebView.h"

CLASS(ShowWebView)
