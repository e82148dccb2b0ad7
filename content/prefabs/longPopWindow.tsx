import { PopUp } from '#content/kit/PopUp';

/** A tall popup for long lists. Its script sets the title. */
export default <PopUp name="longPopWindow" title="" height={1040} />;
