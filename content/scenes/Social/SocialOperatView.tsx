import { frame } from '../../kit/frames';

export default (
  <view width={750} height={1334}>
    <box var="social_operat" left={0} right={0} top={0} bottom={0} mouseEnabled />
    <box var="vbox_bg" width={177}>
      <image {...frame('tip')} left={0} right={0} top={0} bottom={0} mouseEnabled />
      <vbox var="vbox" x={12} y={7} width={153} />
    </box>
  </view>
);
