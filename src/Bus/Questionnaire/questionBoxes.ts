/*
 * Builds the box for each of the three question types: single choice, multiple choice and free
 * text. Each function fills the answer part, connects it to the caller's callback and leaves the
 * placing to `layOut`. No answers are stored here, so the caller decides what is chosen and what
 * is allowed.
 */
import { type DisplayNode, type Label, NodeEvent } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import type { Pt_answer_item } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { QuestionnaireBlankItemUI } from '#src/ui/scenes/Questionnaire/QuestionnaireBlankItemUI';
import { QuestionnaireMultiItemUI } from '#src/ui/scenes/Questionnaire/QuestionnaireMultiItemUI';
import { QuestionnaireSingleItemUI } from '#src/ui/scenes/Questionnaire/QuestionnaireSingleItemUI';

type OptionCell = CellOf<QuestionnaireMultiItemUI['list_options']>;

const GAP = 20;
/** Vertical distance between options. */
const LINE = 62;

/** Puts the options below the title, which may wrap, and fits the box's height to both. */
function layOut(box: DisplayNode & { readonly txt_title: Label }, title: string, answers: DisplayNode, height: number) {
  // The text must come first, as it determines the title's height. With a title at 10 that is 60
  // high, the answers start at 90; three options of 62 then make the box 90 + 186 + 20 = 296 high.
  box.txt_title.text = title;
  answers.y = box.txt_title.y + box.txt_title.height + GAP;
  box.height = answers.y + height + GAP;
  return box;
}

export function singleBox(question: Pt_answer_item, choose: (option: number) => void): DisplayNode {
  const { title, answer, default_index } = question;
  const ui = new QuestionnaireSingleItemUI();
  const { radios } = ui;
  // Creates one radio per answer: three answers need two commas.
  radios.labels = ','.repeat(answer.length - 1);
  // Set the labels one by one: an option may contain a comma, which a comma-separated list would split.
  for (const [index, radio] of radios.items.entries()) radio.label = answer[index]?.answer ?? '';
  radios.selectHandler = choose;
  // A default of 0 or none selects nothing here.
  if (default_index) radios.selectedIndex = default_index;
  return layOut(ui, title, radios, answer.length * LINE);
}

interface Choices {
  isOn(option: number): boolean;
  /** Returns whether the change is allowed. */
  toggle(option: number, isOn: boolean): boolean;
}

export function multiBox({ title, answer }: Pt_answer_item, choices: Choices): DisplayNode {
  const ui = new QuestionnaireMultiItemUI();
  const { list_options } = ui;
  const drawOption = (cell: OptionCell, option: number): void => {
    cell.txt_answer.text = answer[option]?.answer ?? '';
    // A cell can be drawn repeatedly, so its checkbox component is reused and not added again.
    const check = cell.node.getComponent(CheckBoxComp) ?? cell.node.addComponent(CheckBoxComp);
    check.checkState = cell.mark;
    check.setCheckShow(choices.isOn(option));
    // Set on every draw, so that the callback belongs to the option the cell shows now. If the
    // change is refused, the tick goes back to its former state.
    check.checkCb = (isOn) => {
      if (!choices.toggle(option, isOn)) check.setCheckShow(!isOn);
    };
  };
  cellsOf(list_options, { draw: drawOption });
  // High enough for all options, so the list itself needs no scrolling: 3 options take 186.
  list_options.height = answer.length * LINE;
  // The entries are the option indexes, which `drawOption` receives and uses to look up the text.
  list_options.array = answer.map((_, option) => option);
  return layOut(ui, title, list_options, list_options.height);
}

export function blankBox({ title }: Pt_answer_item, write: (text: string) => void): DisplayNode {
  const ui = new QuestionnaireBlankItemUI();
  const { box_input, input_text } = ui;
  // Reports the text when the input loses focus, not with each key.
  input_text.on(NodeEvent.BLUR, null, () => write(input_text.text));
  return layOut(ui, title, box_input, box_input.height);
}
