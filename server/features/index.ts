/**
 * All that the server can do. A new feature is a file that calls `handle` for its ids, and a line here. Features hear of
 * a login in this order; an id that none of them handles gets the default answer.
 */
import './login';
import './heroes';
import './bag';
import './equipment';
import './genes';
import './buffs';
import './suits';
import './strengthening';
import './reagents';
import './energyStones';
import './bloodlines';
import './mounts';
import './military';
import './composing';
import './vip';
import './payments';
import './cards';
import './shops';
import './tasks/mainLine';
import './tasks/battles';
import './tasks/team';
import './tasks/daily';
import './hangUp';
import './field';
import './quickBattle';
import './stages';
import './advice';
import './bosses/personal';
import './portraits';
import './wardrobe';
import './titles';
import './social';
import './mails';
import './chat';
import './guild';
import './wanderers';
import './bosses/world';
import './bosses/jungle';
import './scene';
import './arena';
import './rankings';
