import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { NatureBag } from './NatureBag';
import { NatureDec } from './NatureDec';
import { NatureEqp } from './NatureEqp';
import { NatureView } from './NatureView';

/** The talent views that other code opens by name. */
export const natureViews: readonly ViewClass[] = [NatureView, NatureBag, NatureDec, NatureEqp];
