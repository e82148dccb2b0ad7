import type { ViewClass } from '../../ui/view/UIBaseComp';
import { GeneFuseUIView } from './GeneFuseUIView';
import { GeneTalentUIView } from './GeneTalentUIView';
import { GeneUIView } from './GeneUIView';
import { GeneUnlockShowHeros } from './GeneUnlockShowHeros';

/** The screens of the genes: others open them by their names. */
export const geneViews: readonly ViewClass[] = [GeneUIView, GeneFuseUIView, GeneTalentUIView, GeneUnlockShowHeros];
