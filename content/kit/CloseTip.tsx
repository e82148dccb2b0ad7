import { ink } from '#content/art/colors';
import { size, text } from './type';

interface Tip {
  name?: string;
  text?: string;
  y?: number;
  bottom?: number;
}

/** The "tap outside to close" hint. Its plate hides the page text behind it. */
export const CloseTip = ({ name = 'closeTips', text: caption = '点击空白处返回', ...place }: Tip) => (
  <label
    name={name}
    text={caption}
    fontSize={size.small}
    color={text.normal}
    bgColor={ink}
    padding="6,20,6,20"
    centerX={0}
    {...place}
  />
);
