import type { DisplayNode, Image } from '#engine';
import { DIGIT_SKIN, SECONDS_OF_MINUTE, showDigits } from '#src/Bus/Common/imageDigits';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import { UEConst } from '#src/ui/effects/UEConst';
import { DungeonsExpRating } from './DungeonsExpRating';

const { F, E, D, C, B, A, S, SS, SSS } = DungeonsExpRating;
const { UE_ANI_EQUIP, UE_BRUSH_SCANNING } = UEConst;

/** Image names of the ratings. */
const codes = new Map([
  ...[F, E, D, C, B, A, S].map((rating) => [rating, DungeonsExpRating[rating]] as const),
  [SS, 'doubleS'],
  [SSS, '3S'],
]);

const UNIT = 10_000;

/** Helpers for rating and digit images, and for abbreviating experience. */
export class DungeonsExpUtil {
  static readonly RATESKIN = 'uiRes/expDungeon/img_flatfont_score_{0}.png';
  static readonly NUMSKIN = DIGIT_SKIN;
  static readonly SECOND = SECONDS_OF_MINUTE;
  static readonly TAB_DUNGEONS_EXP_NAME = 'dungeons_exp';
  /** The last rating whose change animation finished. */
  static CUR_RATING_VAL = F;

  static readonly setImgNum = showDigits;

  /** Shows a rating, with a flash if it is new. `scan` holds the light that sweeps over it. */
  static setImgRating(image: Image | null, scan: DisplayNode | null, rating: DungeonsExpRating): void {
    const code = codes.get(rating) ?? DungeonsExpRating[F];
    if (codes.has(rating) && rating !== F && rating !== DungeonsExpUtil.CUR_RATING_VAL) lightUp(image, scan, rating);
    if (image) image.skin = formatText(DungeonsExpUtil.RATESKIN, code);
  }

  /** Abbreviates values of 10,000 and more to whole units. */
  static formatExp(value: number): string {
    if (value < UNIT) return String(value);
    const isBillion = value >= UNIT ** 2;
    const unit = m.st.getLanguage(isBillion ? LanguageId.COM_BILLION : LanguageId.COM_MILLION);
    return `${Math.round(value / (isBillion ? UNIT ** 2 : UNIT))}${unit}`;
  }
}

function lightUp(image: Image | null, scan: DisplayNode | null, rating: DungeonsExpRating): void {
  if (image) m.ueMgr.show(UE_ANI_EQUIP, image);
  if (!scan) return;
  const end = (): void => {
    if (image) m.ueMgr.hide(UE_ANI_EQUIP, image);
    m.ueMgr.hide(UE_BRUSH_SCANNING, scan);
    DungeonsExpUtil.CUR_RATING_VAL = rating;
  };
  m.ueMgr.show(UE_BRUSH_SCANNING, scan, null, end, false);
}
