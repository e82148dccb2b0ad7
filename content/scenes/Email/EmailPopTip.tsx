import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/** A mail with its attachments. */
export default (
  <view {...screen}>
    <PopUp title="" height={720}>
      <label var="txt_sender" x={6} y={8} fontSize={size.normal} bold color={text.amber} />
      <image {...frame('inset')} y={48} width={612} height={296} alpha={0.7} />
      <panel x={26} y={66} width={560} height={260} vScrollBarSkin="">
        <html var="txt_content" width={560} />
      </panel>
      <box var="gifts" y={358} width={612} height={172} mouseThrough>
        <Heading text="附件" y={0} width={612} />
        <list
          var="list_gifts"
          y={52}
          width={612}
          height={110}
          repeatY={1}
          spaceX={14}
          hScrollBarSkin=""
          itemRender={<ItemCell />}
        />
      </box>
      <PrimaryButton var="btn_do" centerX={0} y={546} label="删除" />
    </PopUp>
  </view>
);
