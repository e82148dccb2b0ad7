import { PrimaryButton } from '#content/kit/buttons';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';

/** The server's questions, one below the other. */
export default (
  <view {...screen}>
    <TabPage>
      <panel var="v_panel" width={680} top={0} bottom={104} vScrollBarSkin="">
        <vbox var="quesVbox" width={680} space={14} />
      </panel>
      <PrimaryButton var="submitBtn" label="提交问卷" centerX={0} bottom={0} width={280} height={84} />
    </TabPage>
  </view>
);
