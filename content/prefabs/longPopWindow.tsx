import { PopUp } from '#content/kit/PopUp';

/** The popup of long lists. Its script sets the title. */
export default <PopUp name="longPopWindow" title="" height={1040} />;
