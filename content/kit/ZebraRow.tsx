import { frame } from './frames';

/** A list row's ground. Code shows the image `name` in every other row, over a fainter one that all rows have. */
export const ZebraRow = ({ name, ...size }: { name: string; width: number; height: number }) => (
  <>
    <image {...frame('row')} {...size} alpha={0.4} />
    <image name={name} {...frame('row')} {...size} />
  </>
);
