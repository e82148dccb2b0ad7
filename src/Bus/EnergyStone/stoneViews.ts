import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { EnergyStoneBagView } from './EnergyStoneBagView';
import { EnergyStoneCombinationView } from './EnergyStoneCombinationView';
import { EnergyStoneDecomView } from './EnergyStoneDecomView';
import { EnergyStoneInsertView } from './EnergyStoneInsertView';
import { EnergyStoneIntensifyView } from './EnergyStoneIntensifyView';
import { EnergyStoneSelectView } from './EnergyStoneSelectView';
import { EnergyStoneUnlockView } from './EnergyStoneUnlockView';

/** The energy stone views, which other features open by name. */
export const stoneViews: readonly ViewClass[] = [
  EnergyStoneInsertView,
  EnergyStoneUnlockView,
  EnergyStoneIntensifyView,
  EnergyStoneBagView,
  EnergyStoneSelectView,
  EnergyStoneCombinationView,
  EnergyStoneDecomView,
];
