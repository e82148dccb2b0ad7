import type { DisplayNode, HtmlText, Image, Label } from '#engine';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';

const ORANGE = '#FC9A30';
/** VIP experience per yuan. */
const EXP_PER_YUAN = 100;

/** The nodes that both VIP experience screens share. */
interface ProgressNodes {
  readonly txt_grade: Label;
  readonly bar_exp: Image;
  readonly txt_exp: Label;
  readonly txt_next: HtmlText;
  readonly btn_add?: DisplayNode;
}

export const topGrade = (): number => m.st.getAllVipLVData().size - 1;
export const isTop = (): boolean => m.vip.vipGrade >= topGrade();

const orange = (text: string | number): string => `<span style='color:${ORANGE}'>${text}</span>`;

/**
 * Shows the progress to the next VIP level. `nextText` is the id of the text between the missing amount and that level.
 */
export function showProgress(nodes: ProgressNodes, nextText: number, topText: number): void {
  const { txt_grade, bar_exp, txt_exp, txt_next, btn_add } = nodes;
  const { vipGrade, vipExp } = m.vip;
  const needed = m.st.getVipLVData(vipGrade)?.exp_need ?? 0;
  const isOpen = !isTop() && vipExp < needed;
  txt_grade.text = `贵宾${vipGrade}`;
  bar_exp.fill = isOpen ? vipExp / needed : 1;
  txt_exp.text = isOpen ? `${vipExp}/${needed}` : 'Max';
  if (btn_add) btn_add.visible = isOpen;

  const missing = Math.max(0, Math.ceil((needed - vipExp) / EXP_PER_YUAN));
  const next = `再充值${orange(`${missing}元`)}${m.st.getLanguage(nextText)}${orange(`贵宾${vipGrade + 1}`)}`;
  RichTextUtil.setStyle(txt_next, { width: 474, fontSize: 26, color: '#FFFFFF' });
  txt_next.innerHTML = isTop() ? m.st.getLanguage(topText) : next;
}
