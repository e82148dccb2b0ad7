/** Teams of players who enter a copy together. */
import './membership';
import './readyCheck';
import './bots';

export { addTeamCopy, joinedTeam, type Team } from './Team';
