import { escapeMarkup } from '#src/config/placeholders';
import type { Mail } from './emailTypes';

/** Titles of the kind that stand as they are. */
const UNFILLED = 'gm';

/** "#" in a template stands for the text at its place. A single text fills the first one only. */
export function fillMail(template: string, texts: readonly string[]): string {
  if (!template.includes('#')) return template;
  if (texts.length <= 1) return texts[0] === undefined ? template : template.replace('#', () => texts[0]!);
  return template
    .split('#')
    .map((piece, i) => piece + (texts[i] ?? ''))
    .join('');
}

const templateOf = ({ config_id }: Mail) => (config_id ? m.st.getEmailData(config_id) : undefined);

/** A letter without a template brings its own title. */
export function titleOf(mail: Mail): string {
  const title = templateOf(mail)?.title;
  if (title === undefined) return mail.title[0] ?? '';
  return title.includes(UNFILLED) ? title : fillMail(title, mail.title);
}

export const senderOf = (mail: Mail): string => `发送人: ${templateOf(mail)?.fromname ?? mail.send_name}`;

/** As markup. What the letter itself brings may come from a player, so it stays text. */
export function contentOf(mail: Mail): string {
  const texts = (mail.content ?? []).map(escapeMarkup);
  const template = templateOf(mail);
  if (!template) return withBreaks(texts[0] ?? '');
  return withBreaks(template.title.includes(UNFILLED) ? template.content : fillMail(template.content, texts));
}

const withBreaks = (text: string): string => text.replaceAll('\n', '<br/>');
