import { outlined, size, text } from './type';

/** Tells that a tap beside the window closes it. */
export const CloseTip = ({ name = 'closeTips', ...place }: { name?: string; y?: number; bottom?: number }) => (
  <label
    name={name}
    text="点击空白处返回"
    fontSize={size.small}
    color={text.normal}
    {...outlined}
    centerX={0}
    {...place}
  />
);
