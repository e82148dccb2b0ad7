import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { NatureBag } from './NatureBag';
import { NatureDec } from './NatureDec';
import { NatureEqp } from './NatureEqp';
import { NatureView } from './NatureView';

/** The screens of the talents that others open by their names. */
export const natureViews: readonly ViewClass[] = [NatureView, NatureBag, NatureDec, NatureEqp];
