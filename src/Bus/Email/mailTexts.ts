import { escapeMarkup } from '#src/config/placeholders';
import type { Mail } from './emailTypes';

/** Titles that contain this text are shown without filling in placeholders. */
const UNFILLED = 'gm';

/** Replaces each "#" in the template with the corresponding text. A single text only fills the first one. */
export function fillMail(template: string, texts: readonly string[]): string {
  if (!template.includes('#')) return template;
  if (texts.length <= 1) return texts[0] === undefined ? template : template.replace('#', () => texts[0]!);
  return template
    .split('#')
    .map((piece, i) => piece + (texts[i] ?? ''))
    .join('');
}

const templateOf = ({ config_id }: Mail) => (config_id ? m.st.getEmailData(config_id) : undefined);

/** A mail without a template carries its own title. */
export function titleOf(mail: Mail): string {
  const title = templateOf(mail)?.title;
  if (title === undefined) return mail.title[0] ?? '';
  return title.includes(UNFILLED) ? title : fillMail(title, mail.title);
}

export const senderOf = (mail: Mail): string => `发送人: ${templateOf(mail)?.fromname ?? mail.send_name}`;

/** Returns the body as markup. The mail's own texts may come from a player, so they are escaped. */
export function contentOf(mail: Mail): string {
  const texts = (mail.content ?? []).map(escapeMarkup);
  const template = templateOf(mail);
  if (!template) return withBreaks(texts[0] ?? '');
  return withBreaks(template.title.includes(UNFILLED) ? template.content : fillMail(template.content, texts));
}

const withBreaks = (text: string): string => text.replaceAll('\n', '<br/>');
