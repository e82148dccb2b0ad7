import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { DropDown } from '#content/kit/DropDown';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/** Turns talent stones into shards. One of each kind is kept. */
export default (
  <view {...screen}>
    <PopUp title="天赋石分解" height={1010}>
      <DropDown name="combox_type" width={190} rows={3} />
      <DropDown name="combox_career" x={202} width={270} rows={6} />
      <button var="box_help" skin="uiRes/common1/btn_help.png" x={558} y={8} width={44} height={44} />
      <image {...frame('inset')} y={74} width={612} height={676} alpha={0.6} />
      <list
        var="list"
        x={16}
        y={92}
        width={580}
        height={640}
        repeatX={5}
        spaceX={25}
        spaceY={14}
        vScrollBarSkin=""
        itemRender={<box runtime="Bus/Nature/view/NatureDecRender" width={96} height={130} />}
      />
      <hbox x={8} y={764} height={48} space={8} align="middle">
        <label text="可获得：" fontSize={size.normal} color={text.normal} />
        <image skin="uiRes/main-view/icon_expedition_currency.png" width={40} height={40} />
        <label var="txt_num" text="0" fontSize={size.large} bold color={text.green} {...outlined} />
      </hbox>
      <SecondaryButton var="btn_all" label="全 选" x={46} y={828} width={240} height={78} />
      <PrimaryButton var="btn_dec" label="分 解" x={326} y={828} width={240} height={78} />
    </PopUp>
  </view>
);
