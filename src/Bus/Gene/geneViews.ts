import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { GeneAffineAttrPopView } from './GeneAffineAttrPopView';
import { GeneAffineUIView } from './GeneAffineUIView';
import { GeneBagUIView } from './GeneBagUIView';
import { GeneBookView } from './GeneBookView';
import { GeneFuseUIView } from './GeneFuseUIView';
import { GeneLotResolveUIView } from './GeneLotResolveUIView';
import { GeneMutationUIView } from './GeneMutationUIView';
import { GenePopup } from './GenePopup';
import { GeneStorageUIView } from './GeneStorageUIView';
import { GeneStrongUIView } from './GeneStrongUIView';
import { GeneTalentUIView } from './GeneTalentUIView';
import { GeneUIView } from './GeneUIView';
import { GeneUnlockShowHeros } from './GeneUnlockShowHeros';
import { GeneUnlockUIView } from './GeneUnlockUIView';
import { IfGoUnLockUIView } from './IfGoUnLockUIView';
import { SelGeneFuseUIView } from './SelGeneFuseUIView';
import { SelGeneUIView } from './SelGeneUIView';

/** The gene views, which other features open by name. */
export const geneViews: readonly ViewClass[] = [
  GeneUIView,
  GeneFuseUIView,
  GeneTalentUIView,
  GeneUnlockShowHeros,
  GeneAffineAttrPopView,
  GeneAffineUIView,
  GeneBagUIView,
  GeneBookView,
  GeneLotResolveUIView,
  GeneMutationUIView,
  GenePopup,
  GeneStorageUIView,
  GeneStrongUIView,
  GeneUnlockUIView,
  IfGoUnLockUIView,
  SelGeneFuseUIView,
  SelGeneUIView,
];
