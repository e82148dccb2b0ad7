import type { ViewClass } from '../../ui/view/UIBaseComp';

/** The screens of the genes: others open them by their names. */
export const geneViews: readonly ViewClass[] = [];
