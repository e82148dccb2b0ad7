import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';

/** The talent page, with the hero selector at the top. */
export default (
  <view {...screen}>
    <TabPage>
      <box var="main_box" x={-35} y={-14} width={screen.width} height={112} mouseThrough />
      <image {...frame('row')} y={104} width={680} height={72} />
      <image skin="uiRes/main-view/icon_sys_tianfu.png" x={20} y={112} width={56} height={56} />
      <label text="天赋点" x={90} y={104} height={72} valign="middle" fontSize={size.normal} color={text.normal} />
      <label
        var="txt_point"
        text="0"
        x={174}
        y={104}
        width={120}
        height={72}
        valign="middle"
        fontSize={size.title}
        bold
        color={text.amber}
        {...outlined}
      />
      <SecondaryButton var="btnReset" label="重 置" x={444} y={112} width={150} height={56} />
      <button var="helpBox" skin="uiRes/common1/btn_help.png" x={616} y={118} width={44} height={44} />
      <image {...frame('inset')} top={186} bottom={0} width={680} alpha={0.7} />
      <box var="natureSkill" runtime="Bus/Nature/view/NatureSkill" x={0} top={194} bottom={8} width={680} />
    </TabPage>
  </view>
);
