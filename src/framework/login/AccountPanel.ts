/*
 * Lets the player type an account name or pick an earlier one, and hands a valid name to
 * `onAccount`. Focus on the input opens the list; picking a row, clicking elsewhere or hiding the
 * panel closes it. The button and the Enter key both lead to `confirm`, which checks and stores
 * the name before it reports it.
 */
import { type DisplayNode, NodeEvent, type NodePointerEvent, stage } from '#engine';
import { showRecords } from '#src/ui/cells';
import type { LoginViewUI } from '#src/ui/scenes/login/LoginViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { accountNames, faultOfName, lastAccountName, rememberAccount } from './accounts';
import { fold, unfold } from './fold';

const ROW = 56;
/** Maximum visible rows; a longer list scrolls. */
const MOST_ROWS = 5;
const EDGES = 8;

/** The input for the account name. The list of earlier names opens above it, so that it does not cover the button. */
export class AccountPanel {
  /**
   * The list is filled once, here, so a name confirmed later does not join the rows of this panel.
   */
  constructor(
    private readonly ui: LoginViewUI,
    private readonly onAccount: (name: string) => void,
  ) {
    const { accountList, accountListBox, nameInput, btn_login } = ui;
    accountListBox.visible = false;
    accountList.vScrollBarSkin = '';
    showRecords(
      accountList,
      ['accountLabel'],
      accountNames().map((accountLabel) => ({ accountLabel })),
    );
    accountList.selectEnable = true;
    accountList.selectHandler = (index: number) => this.choose(index);
    nameInput.on(NodeEvent.FOCUS, this, this.openList);
    btn_login.on(NodeEvent.CLICK, this, this.confirm);
    nameInput.on(NodeEvent.ENTER, this, this.confirm);
    stage.on(NodeEvent.CLICK, this, this.onStageClick);
  }

  get isShown(): boolean {
    return this.ui.loginPanel.visible;
  }

  show(): void {
    const { nameInput, btn_login, loginPanel } = this.ui;
    // Without a remembered name, the text already in the input stays.
    nameInput.text = lastAccountName() ?? nameInput.text;
    btn_login.enabled = true;
    unfold(loginPanel);
  }

  hide(): void {
    this.closeList();
    if (this.isShown) fold(this.ui.loginPanel);
  }

  confirm(): void {
    // Some keyboards add a blank to each word.
    const name = this.ui.nameInput.text.trim();
    // An empty name is ignored without a message, and the panel stays open.
    if (!name) return;
    const fault = faultOfName(name);
    if (fault) {
      showRefusal(fault);
      return;
    }
    // Only a name that passed the check is stored. The panel is hidden before the callback runs.
    rememberAccount(name);
    this.hide();
    this.onAccount(name);
  }

  private openList(): void {
    const { accountList, accountListBox } = this.ui;
    const rows = accountList.array.length;
    // Three names give 3 * 56 + 8 = 176; seven names are capped at five rows, 288.
    accountListBox.height = Math.min(rows, MOST_ROWS) * ROW + EDGES;
    accountListBox.visible = rows > 0;
  }

  private closeList(): void {
    this.ui.accountListBox.visible = false;
    this.ui.accountList.selectedIndex = -1;
  }

  private choose(index: number): void {
    // An index without a row, such as the -1 that `closeList` sets, gives undefined and leaves the
    // typed name alone.
    const cell = this.ui.accountList.array[index] as { readonly accountLabel: string } | undefined;
    if (!cell) return;
    this.ui.nameInput.text = cell.accountLabel;
    this.closeList();
  }

  /** The click that opened the list also bubbles up to here. */
  private onStageClick({ target }: NodePointerEvent): void {
    if (!this.ui.nameInput.contains(target as DisplayNode)) this.closeList();
  }
}
