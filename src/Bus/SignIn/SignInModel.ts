import { LanguageId } from '#src/config/LanguageId';
import { askFor } from '#src/framework/network/replies';
import { NetProtoCode, type Sc_10090001, type Sc_10090002, type Sc_10090003 } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { SignInUIView } from './SignInUIView';
import { isReached, isSigned } from './signInDays';

const { CS_SIGNIN_MAIN_DATA, CS_SIGNIN_ACTION, CS_SIGNIN_REWARD } = NetProtoCode;

type SignIn = Pick<Sc_10090001, 'sign_num' | 'reward_num' | 'flag'>;

/** The server's state of the calendar, and the requests that change it. A refused request changes nothing. */
export class SignInModel {
  /** Until it is fetched, nothing is open. */
  private signIn: SignIn = { sign_num: 0, reward_num: [], flag: 1 };

  /** Returns whether today's sign-in or a cumulative reward is still open. */
  get canClaim(): boolean {
    return (
      !isSigned(this.signIn) || m.st.getCumulative().some(({ id }, index) => isReached(id, index + 1, this.signIn))
    );
  }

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
    this.note(reply);
  }

  private note(reply: Sc_10090001 | Sc_10090002 | Sc_10090003): void {
    const { sign_num, reward_num, flag }: Partial<SignIn> = reply;
    const { signIn } = this;
    this.signIn = {
      sign_num: sign_num ?? signIn.sign_num,
      reward_num: reward_num ?? signIn.reward_num,
      flag: flag ?? signIn.flag,
    };
    m.uiMgr.shownUI(SignInUIView)?.onUpdateUI(reply);
    m.signin_m.updateRedDot();
  }
}
