/*
 * Forge tab page for jewellery: it differs from the weapon page only in its layout and rules text,
 * and leaves the rest to the shared base class.
 */
import { LanguageId } from '#src/config/LanguageId';
import { ComposeForgeJeweleryViewUI } from '#src/ui/scenes/ComposeForge/ComposeForgeJeweleryViewUI';
import { ComposeForgePage, forgePageFiles } from './ComposeForgePage';

declare global {
  interface Views {
    ComposeForgeJeweleryUIView: ComposeForgeJeweleryUIView;
  }
}

export class ComposeForgeJeweleryUIView extends ComposeForgePage<ComposeForgeJeweleryViewUI> {
  static readonly _name = 'ComposeForgeJeweleryUIView';
  static readonly ress = [...ComposeForgeJeweleryViewUI.ress, ...forgePageFiles];

  override afterInit(): void {
    this.ui = new ComposeForgeJeweleryViewUI();
    // Comes after the layout is created, since `bind` takes its controls from `this.ui`.
    this.bind(LanguageId.FORGE_RULE_DES_4);
  }
}
