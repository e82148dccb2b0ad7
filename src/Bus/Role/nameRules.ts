import { inputCheckMaskWord } from '#src/framework/game/maskWords';
import { showRefusal } from '#src/ui/tips/refusals';

const LONGEST_NAME = 5;

/** Returns the trimmed hero name. If it is invalid, shows the reason and returns undefined. */
export async function checkName(typed: string): Promise<string | undefined> {
  const name = typed.trim();
  const fault = !name ? '昵称不能为空！' : name.length > LONGEST_NAME ? `长度不得长于${LONGEST_NAME}！` : undefined;
  if (fault) {
    showRefusal(fault);
    return undefined;
  }
  return new Promise((resolve) => inputCheckMaskWord(name, true, (isFit) => resolve(isFit ? name : undefined)));
}
