import { ResultFrame } from '#content/kit/ResultFrame';

/** The result of a fight, for screens that have no window of their own for it. */
export default (
  <box width={750} height={700}>
    <ResultFrame name="popWin" height={460} />
  </box>
);
