#pragma once
#include "app/loading/LoadingUI.h"
#include "framework/task/TaskNode.h"

// Leads to another task behind a loading screen: it comes over the old screen, and goes when the next one is ready.
class CoverTask : public Kesh::TaskNode {
public:
    ~CoverTask() override { reading.Stop(); }

    Ref<Kesh::TaskNode> nextTask; // without one the loading screen stays

    void SetCurrentTo(const Ref<Kesh::TaskNode>& node, std::any param = {});

    void OnOpening(Info info) override;
    void OnSwitched(Info info) override;
    void OnClosing(Info info) override;
    void OnExit(Info info) override;

protected:
    // Makes the loading screen out of its template, whose pictures are read in the background first.
    void MakeUI(std::string path, Action<> made);

    Ref<LoadingUI> loadingUI; // none while another task is current

private:
    Routine ReadUI(std::string path, Action<> made);
    Routine reading;
    bool isAskedFor = false; // may be set again while it still goes away for the last screen
};
