import type { Label } from '#engine';
import type { ChoiceMenu } from '#src/Bus/Common/ChoiceMenu';
import { childrenOf, type NodeWith } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

/** A filter button with the entry chosen from its menu. */
export class PartFilter {
  /** Filter index as the manager expects it: -1 for the first entry, which matches everything. */
  index = -1;

  constructor(button: NodeWith<{ label: Label }>, menu: ChoiceMenu, entries: readonly string[], onChange: () => void) {
    const { label } = childrenOf(button);
    label.text = entries[0] ?? '';
    EngineUtil.bindClickEvent(button, () =>
      menu.open(button, entries, (entry) => {
        this.index = entry - 1;
        label.text = entries[entry] ?? '';
        onChange();
      }),
    );
  }
}
