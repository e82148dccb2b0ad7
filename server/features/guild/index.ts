/** Guilds: their members, their buildings and what they do together. */
import './membership';
import './hall';
import './technology';
import './shop';
import './upgrades';
import './boxes';
import './missions';
import './bots';
import './boss';
import './camp';
import './feast';
import './sharing';

export { guildOf } from './Guild';
