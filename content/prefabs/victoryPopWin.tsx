import { ResultFrame } from '#content/kit/ResultFrame';

/** A generic fight result window, for screens that don't have their own. */
export default (
  <box width={750} height={700}>
    <ResultFrame name="popWin" height={460} />
  </box>
);
