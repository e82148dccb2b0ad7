import type { ViewClass } from '../../ui/view/UIBaseComp';

/** The screens of the energy stones: others open them by their names. */
export const stoneViews: readonly ViewClass[] = [];
