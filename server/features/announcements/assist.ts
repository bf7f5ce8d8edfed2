// Help with writing an announcement: by the language models that the office has set up, or by plain rules.
import { AnnouncementAssistKind, type AnnouncementLength, AnnouncementTone } from '#core/model/enums/staff.ts';
import { docOf } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import { AssistRequest } from '#core/model/records/assist-request.ts';
import { polished, shortened, summaryOf, titlesFor } from '#server/ai/plain-writing.ts';
import { type Suggestion, suggest } from '#server/ai/suggestions.ts';
import type { Server } from '#server/api/server.ts';
import { Refusal } from '#server/http/refusal.ts';
import { chainOf, savedProfile } from './profile.ts';

/**
 * Offers suggestions for the text of an announcement, from a chain of language models if there is
 * one and from local text rules if not. A request goes through AssistRequest, then the check that
 * the profile is enabled, and then either to plain or, with a sentence from wishes, to suggest.
 * The status for the screen reads the same saved profile and builds the same chain, so the kinds
 * it offers are the ones that a request can get an answer for.
 */
const whole = (text: string): Suggestion => ({ title: '', text });

/** What rules can do. */
const plain: Partial<Record<AnnouncementAssistKind, (text: string) => readonly Suggestion[]>> = {
  polish: (text) => [whole(polished(text))],
  shorten: (text) => [whole(shortened(text))],
  // A suggested title travels in text and leaves title empty, just as the wish for this kind asks
  // the models for texts.
  title: (text) => titlesFor(text).map(whole),
  summary: (text) => [whole(summaryOf(text))],
};

const lengths: Readonly<Record<AnnouncementLength, string>> = {
  short: 'two or three sentences',
  medium: 'one or two short paragraphs',
  long: 'several paragraphs with headings',
};

/**
 * Each kind must have a wish here or the code does not compile, while plain may lack some: draft,
 * rewrite and expand have no rule and need a model.
 */
const wishes: Readonly<Record<AnnouncementAssistKind, (asked: AssistRequest) => string>> = {
  // The one wish that starts from topic and points and not from a text. A short one in the end
  // asks for "two or three sentences long".
  draft: ({ tone, length, type, topic, points }) =>
    `Write one announcement (kind: ${type}) with a title, in a ${tone} tone, ${lengths[length]} long.\nTopic: ${topic}\nIt has to say: ${points}`,
  rewrite: ({ tone, text }) => `Write this anew in a ${tone} tone, with the same facts:\n\n${text}`,
  polish: ({ text }) => `Correct spelling, half-spaces and punctuation, and change nothing else:\n\n${text}`,
  expand: ({ tone, text }) => `Explain this more fully in a ${tone} tone, without new facts:\n\n${text}`,
  shorten: ({ text }) => `Say this in half the words, with every date, number and link:\n\n${text}`,
  title: ({ text }) => `Suggest four short titles for this announcement, each as a text of its own:\n\n${text}`,
  summary: ({ title, text }) =>
    `Suggest three texts for a notification, at most 120 characters each:\n\n${title}\n\n${text}`,
};

export function assistStatus({ db }: Pick<Server, 'db'>) {
  const profile = savedProfile(db);
  const hasModel = chainOf(db, profile).length > 0;
  // Being turned off wins over having no model. With no model the status is not_configured, yet
  // available stays true.
  return {
    status: !profile.enabled ? 'disabled' : hasModel ? 'ready' : 'not_configured',
    // Without a model there are still the rules.
    available: profile.enabled,
    kinds: hasModel ? AnnouncementAssistKind : AnnouncementAssistKind.filter((kind) => plain[kind]),
    tones: AnnouncementTone,
  };
}

const turnedOff = new Refusal(409, (t) =>
  t('دستیار نگارش خاموش است.', 'The writing assistant is turned off.', 'مساعد الكتابة متوقف.'),
);
const needsModel = new Refusal(409, (t) =>
  t(
    'برای این کار یک مدل هوش مصنوعی لازم است که هنوز تنظیم نشده.',
    'This needs a language model, and none is set up yet.',
    'يحتاج هذا إلى نموذج لغوي، ولم يُضبط أي نموذج بعد.',
  ),
);

export async function assist(server: Server, body: unknown, t: Texts, signal: AbortSignal) {
  const asked = AssistRequest.read(docOf(body));
  const { kind } = asked;
  const profile = savedProfile(server.db);
  if (!profile.enabled) throw turnedOff;
  const models = chainOf(server.db, profile);
  if (models.length === 0) {
    // For draft, rewrite and expand this is undefined, which ends in a refusal. An empty list
    // would still pass as an answer.
    const suggestions = plain[kind]?.(asked.text);
    if (!suggestions) throw needsModel;
    return { suggestions, model: plainRules(t), fallbacks: 0 };
  }
  const guide = profile.instructions;
  return suggest(server, models, { guide, wish: wishes[kind](asked), signal });
}

const plainRules = (t: Texts) => t('قاعده‌های ساده، بدون مدل', 'plain rules, no model', 'قواعد بسيطة، بلا نموذج');
