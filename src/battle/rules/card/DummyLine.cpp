/*
 * Finds the guide objects of the three hand cards once and then shows at most one of each kind;
 * `Init` appends to the lists, so it must run a single time and before the others.
 */
#include "battle/rules/card/DummyLine.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(DummyLine)

void DummyLine::Init() {
    for (const char* glow : {"CardDeckMat", "CardDeckMat2", "CardDeckMat3"})
        EffectGuideList.push_back(Util::Find(Object(), Format("CardDeck/{0}/Effect_guide", glow)));
    for (int card = 1; card <= 3; ++card) {
        CardGuideList.push_back(Util::Find(Object(), Format("UICardGuide/CardGuide{0}", card)));
        for (int place = 1; place <= 5; ++place)
            LineGuideList.push_back(Util::Find(CardGuideList.back(), Format("guide{0}", place)));
    }
}

static void ShowOnly(const std::vector<Ref<SceneObject>>& list, int shown) {
    for (int i = 0; i < int(list.size()); ++i) list[i]->SetActive(i == shown);
}

void DummyLine::DispCardGuide(int no) {
    ShowOnly(CardGuideList, no);
    ShowOnly(EffectGuideList, no);
}

void DummyLine::DispLineGuide(int pos, int no) {
    // Lines lie in rows of five: card 2 and place 3 give 13. The -1 matches no index and hides
    // them all.
    ShowOnly(LineGuideList, IsOpen(no) ? pos * 5 + no : -1);
}

void DummyLine::SetOpen(int no, bool isOpen) {
    onoff_list.at(size_t(no)) = isOpen;
    for (size_t line = size_t(no); line < LineGuideList.size() && !isOpen; line += 5)
        LineGuideList[line]->SetActive(false);
}

} // namespace Game
