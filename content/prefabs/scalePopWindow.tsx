import { PopUp } from '#content/kit/PopUp';

/** A small popup for a question or a few items. Its script sets the title. */
export default <PopUp name="scalePopWindow" title="" height={560} />;
