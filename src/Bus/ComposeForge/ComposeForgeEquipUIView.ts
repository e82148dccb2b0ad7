import { LanguageId } from '../../config/LanguageId';
import { ComposeForgeEquipViewUI } from '../../ui/scenes/ComposeForge/ComposeForgeEquipViewUI';
import { ComposeForgePage, forgePageFiles } from './ComposeForgePage';

export class ComposeForgeEquipUIView extends ComposeForgePage<ComposeForgeEquipViewUI> {
  static readonly _name = 'ComposeForgeEquipUIView';
  static readonly ress = ['Scenes/ComposeForge/ComposeForgeEquipView.scene', ...forgePageFiles];

  override afterInit(): void {
    this.ui = new ComposeForgeEquipViewUI();
    this.bind(LanguageId.FORGE_RULE_DES_3);
  }
}
