import { LanguageId } from '#src/config/LanguageId';
import { NetProtoCode, type Sc_10090001, type Sc_10090002 } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { SignInUIView } from './SignInUIView';
import { isSigned } from './signInDays';

const { CS_SIGNIN_MAIN_DATA, CS_SIGNIN_ACTION, CS_SIGNIN_REWARD } = NetProtoCode;

/** The sign-in requests. A refused request changes nothing. */
export class SignInModel {
  sendSignInData(callback?: (reply: Sc_10090001) => void): void {
    m.netMgr.tagLogReq(CS_SIGNIN_MAIN_DATA, { login: 1 }, (isFine, reply, code) => {
      if (!isFine) {
        m.netMgr.showNetError(code);
        return;
      }
      this.note(reply);
      callback?.(reply);
    });
  }

  /** Signs in for today or makes up a missed day; the server decides which. */
  sendSignInAction(): void {
    m.netMgr.tagLogReq(CS_SIGNIN_ACTION, { login: 1 }, (isFine, reply, code) => {
      if (!isFine) {
        m.netMgr.showNetError(code);
        return;
      }
      Toast.Show(m.st.getLanguage(LanguageId.SIGN_SUCCESS_SIGN));
      this.note(reply);
    });
  }

  /** Claims a cumulative reward by its position, counted from 1. */
  sendSignInReward(reward: number): void {
    m.netMgr.tagLogReq(CS_SIGNIN_REWARD, { reward }, (isFine, reply, code) => {
      if (!isFine) {
        m.netMgr.showNetError(code);
        return;
      }
      Toast.Show(m.st.getLanguage(LanguageId.SIGN_SUCCESS_GET_AWARD));
      this.show({ reward_num: reply.reward_num });
    });
  }

  private note(reply: Sc_10090001 | Sc_10090002): void {
    this.show(reply);
    m.signin_m.setRedDot(!isSigned(reply));
    m.signin_m.updateRedDot();
  }

  private show(changes: Partial<Sc_10090001>): void {
    if (m.uiMgr.isShowing(SignInUIView)) m.uiMgr.updateUI(SignInUIView, changes);
  }
}
