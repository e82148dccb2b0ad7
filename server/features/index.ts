/**
 * All that the server can do. Features hear of a login in this order; an id that none of them handles gets the default
 * answer.
 */
import './login';
import './heroes';
import './bag';
import './tasks';
import './hangUp';
import './stages';
import './chat';
import './wanderers';
import './scene';
