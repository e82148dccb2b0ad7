import { PrimaryButton } from '#content/kit/buttons';
import { ClassHeading } from '#content/kit/ClassHeading';
import { backdrop } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { heavy, size, text } from '#content/kit/type';
import { RoleHall } from './RoleHall';

/** Presents a hero who has joined the player's team. */
export default (
  <view {...screen}>
    <image name="bg" {...backdrop} mouseEnabled />
    <RoleHall lights={['light']} />
    <box var="anchor_ui" {...everywhere} mouseThrough>
      <label text="新队员加入" centerX={0} top={52} fontSize={size.title} color={text.bright} {...heavy} />
      <ClassHeading name="heading" centerX={0} top={116} />
      <PrimaryButton
        var="btn_confirm"
        label="确定"
        width={300}
        height={92}
        labelSize={size.title}
        centerX={0}
        bottom={110}
      />
    </box>
  </view>
);
