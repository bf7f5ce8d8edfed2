// Who asks how something is done in the app, or speaks of no money at all, gets an answer of its own.
import { guideTopics } from '#core/model/guide/topics.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import { languageOf, type Reading } from '../reading.ts';
import type { Answer } from '../tool.ts';
import { findHelp, type Help, mattersIn } from './find.ts';

export interface Heard {
  readonly reading: Reading;
  readonly language: AppLanguage;
  /** What else the sentence would get: nothing, figures, or something to confirm. */
  readonly otherwise: 'nothing' | 'figures' | 'proposal';
  /** What was asked before, where the app answered it. */
  readonly before: string | undefined;
}

/** These may want a figure, a name or a day, and do where little is said of the app. */
const ofFigures = new Set('sum total count mean most least when who last next left ends share enough'.split(' '));
const much = 9;
/** Who asks about the app says one of these, or a question mark. */
const asking = 'how can or if itself means happens differs why forgot lost'.split(' ');
const shortly = 6;

export function helpFor({ reading, language, otherwise, before }: Heard): Help | undefined {
  const { text, words, pieces, amounts, heard } = reading;
  const kinds = pieces.flatMap(({ named }) => named.map(({ kind }) => kind));
  const matters = mattersIn(text, languageOf(text, language), kinds);
  const isHowTo = matters.has('how');
  // "به رضا ۲ میلیون دادم" is to be written down, whatever else is said.
  if (otherwise === 'proposal' && amounts.length > 0 && !isHowTo) return;
  const isAsked = /[؟?]/.test(text) || asking.some((matter) => matters.has(matter));
  const isFitting = ({ isSure, page }: Help) =>
    isSure ||
    (otherwise === 'nothing' && (page.isCourtesy ? words.length <= shortly : page.isTalk === true || isAsked));
  const best = (all: readonly Help[]) => all.find(({ isSure }) => isSure) ?? all.find(isFitting);
  const found = best(findHelp(matters));
  const mayWantFigures = heard.some(({ marks }) => marks.some((mark) => ofFigures.has(mark)));
  const isWeak = otherwise !== 'nothing' && mayWantFigures && (found?.score ?? 0) < much;
  const isCounted = matters.has('howMuch') && !(otherwise === 'nothing' && (isHowTo || found?.page.isOther));
  if (isWeak || isCounted) return;
  if (found || before === undefined || matters.size === 0 || amounts.length > 0) return found;
  // "چک خودم نه، اونی که از مردم گرفتم" after what to do with one that bounced.
  return best(findHelp(new Set([...matters, ...mattersIn(before, languageOf(before, language))])));
}

const marked = 'help: ';
export const helpIntent = ({ key }: Help): string => marked + key;
export const isHelp = (intent: string | null): boolean => intent?.startsWith(marked) === true;

export function helpAnswer({ page: { text, guide } }: Help, t: Texts): Answer {
  const topic = guide && guideTopics[guide];
  return { text: t(...text), ...(topic && { links: [{ title: t(...topic.title), route: `/app/guide/${guide}` }] }) };
}
