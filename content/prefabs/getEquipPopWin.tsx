/*
 * Exports a GainBand and passes it nothing but its name.
 */
import { GainBand } from '#content/kit/GainBand';

export default <GainBand name="getEquipPopWin" />;
