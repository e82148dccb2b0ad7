import { ribbon } from '../slots';

export default {
  tab_suit_a: ribbon(),
};
