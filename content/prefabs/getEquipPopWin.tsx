import { GainBand } from '../kit/GainBand';

export default <GainBand name="getEquipPopWin" />;
