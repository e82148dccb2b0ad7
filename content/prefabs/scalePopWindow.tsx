import { PopUp } from '#content/kit/PopUp';

/** The popup of a question or a few things. Its script sets the title. */
export default <PopUp name="scalePopWindow" title="" height={560} />;
