import { LanguageId } from '#src/config/LanguageId';
import { askFor } from '#src/framework/network/replies';
import { NetProtoCode, type Sc_10090001, type Sc_10090002 } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { SignInUIView } from './SignInUIView';
import { isSigned } from './signInDays';

const { CS_SIGNIN_MAIN_DATA, CS_SIGNIN_ACTION, CS_SIGNIN_REWARD } = NetProtoCode;

/** The sign-in requests. A refused request changes nothing. */
export class SignInModel {
  async sendSignInData(): Promise<void> {
    const reply = await askFor(CS_SIGNIN_MAIN_DATA, { login: 1 });
    if (reply) this.note(reply);
  }

  /** Signs in for today or makes up a missed day; the server decides which. */
  async sendSignInAction(): Promise<void> {
    const reply = await askFor(CS_SIGNIN_ACTION, { login: 1 });
    if (!reply) return;
    Toast.Show(m.st.getLanguage(LanguageId.SIGN_SUCCESS_SIGN));
    this.note(reply);
  }

  /** Claims a cumulative reward by its position, counted from 1. */
  async sendSignInReward(reward: number): Promise<void> {
    const reply = await askFor(CS_SIGNIN_REWARD, { reward });
    if (!reply) return;
    Toast.Show(m.st.getLanguage(LanguageId.SIGN_SUCCESS_GET_AWARD));
    m.uiMgr.shownUI(SignInUIView)?.onUpdateUI(reply);
  }

  private note(reply: Sc_10090001 | Sc_10090002): void {
    m.uiMgr.shownUI(SignInUIView)?.onUpdateUI(reply);
    m.signin_m.setRedDot(!isSigned(reply));
    m.signin_m.updateRedDot();
  }
}
