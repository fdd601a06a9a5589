/*
 * Holds the CLASS line of ShowWebView, whose methods are inline.
 */
#include "ui/web/ShowWebView.h"

CLASS(ShowWebView)
