import { size, text } from '#content/kit/type';

const words = { width: 460, font: 'Microsoft YaHei', wordWrap: true, padding: '2,2,2,2', align: 'left' } as const;

/** A title with lines below it. Code colours both. */
export default (
  <view width={460}>
    <vbox>
      <label var="title" {...words} fontSize={size.normal} bold color={text.bright} />
      <label var="text" {...words} fontSize={22} leading={8} color={text.bright} />
    </vbox>
  </view>
);
