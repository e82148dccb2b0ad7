import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { EnergyStoneBagView } from './EnergyStoneBagView';
import { EnergyStoneCombinationView } from './EnergyStoneCombinationView';
import { EnergyStoneDecomView } from './EnergyStoneDecomView';
import { EnergyStoneInsertView } from './EnergyStoneInsertView';
import { EnergyStoneIntensifyView } from './EnergyStoneIntensifyView';
import { EnergyStoneSelectView } from './EnergyStoneSelectView';
import { EnergyStoneUnlockView } from './EnergyStoneUnlockView';

/** The screens of the energy stones: others open them by their names. */
export const stoneViews: readonly ViewClass[] = [
  EnergyStoneInsertView,
  EnergyStoneUnlockView,
  EnergyStoneIntensifyView,
  EnergyStoneBagView,
  EnergyStoneSelectView,
  EnergyStoneCombinationView,
  EnergyStoneDecomView,
];
