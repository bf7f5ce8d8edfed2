// Writes an article without a language model, from what the app's guide says. Where the guide has nothing, only the heading
// stands: there are no filling words.
import { findAnswers, type HelpTopic } from '#core/model/guide/find-answers.ts';
import { sectionText } from '#core/model/guide/section-text.ts';
import type { GuideTopicId } from '#core/model/guide/topic.ts';
import { guideTopics, visibleGuideTopics } from '#core/model/guide/topics.ts';
import { textsIn } from '#core/model/language.ts';
import type { ArticleLink } from '#core/model/records/article-writing.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import type { Draft } from './draft.ts';

/** Articles are written in Persian, whoever asks for them. */
const t = textsIn.fa;

/**
 * Built once, when the module loads. The id is added because `about` needs it to remember which
 * topics are taken.
 */
const topics: readonly HelpTopic<GuideTopicId>[] = visibleGuideTopics(false).map((id) => ({ ...guideTopics[id], id }));

interface Wish {
  readonly topic: string;
  readonly keywords: readonly string[];
  readonly links: readonly ArticleLink[];
}

/**
 * The topic is asked about first and the keywords after it, in their order. Each takes its guide
 * topic away from those that follow, so the same passage does not appear twice in an article.
 */
export function plainDraft({ topic, keywords, links }: Wish): Draft {
  const used = new Set<GuideTopicId>();
  // Finding also marks as used, so each call changes what the next one gets. If the best answer is
  // taken, the next best one serves.
  const about = (question: string) => {
    const found = findAnswers(topics, question, t).find((answer) => !used.has(answer.topic.id));
    if (found) used.add(found.topic.id);
    return found;
  };
  // Sections get headings of their own only if there are several. A topic whose sections give no
  // text is stood for by its title.
  const textOf = (found: ReturnType<typeof about>) => {
    if (!found) return '';
    const { title, sections } = found.topic;
    const answer = found.problem ? `${t(...found.problem.answer)}\n\n` : '';
    return (
      `${answer}${sections.map((section) => `${sections.length > 1 ? `### ${t(...section.title)}\n\n` : ''}${sectionText(section, t)}`).join('\n\n')}`.trim() ||
      t(...title)
    );
  };
  const first = about(topic);
  const opening = first ? `${t(...first.topic.summary)}\n\n${textOf(first)}` : '';
  // Where nothing is found, the trim takes off the blank lines, and "## keyword" is left.
  const parts = keywords.map((keyword) => `## ${keyword}\n\n${textOf(about(keyword))}`.trim());
  const related = closest(links, [topic, ...keywords]).map(
    ({ title, anchor, url }) => `- [${anchor || title}](${url})`,
  );
  const content = [opening, ...parts, ...(related.length > 0 ? [`## بیشتر بخوان\n\n${related.join('\n')}`] : [])];
  // Has to come after the opening and the parts, since they fill `used`. The set keeps its order,
  // so the topic's own guide entry is tried first.
  const summary = summaryFor(topic, [...used]);
  return {
    title: topic,
    summary,
    seoDescription: '',
    tags: [first ? t(...first.topic.title) : (keywords[0] ?? topic)],
    content: content.filter(Boolean).join('\n\n') || `## ${topic}`,
    pictures: [{ alt: '', prompt: topic, promptEn: '', placement: '' }],
  };
}

/** Two that have most words in common with the article; the more important ones first. */
function closest(links: readonly ArticleLink[], texts: readonly string[]): readonly ArticleLink[] {
  // Both sides are normalized in the same way, or spellings of one word would not meet.
  const sought = new Set(normalizePersianText(texts.join(' ')).split(' '));
  const likeness = ({ title, description }: ArticleLink) =>
    normalizePersianText(`${title} ${description}`)
      .split(' ')
      .filter((word) => word.length > 2 && sought.has(word)).length;
  // Priority decides only between equal likeness. Links with no word in common still fill the two
  // places when nothing better is there.
  return links.toSorted((a, b) => likeness(b) - likeness(a) || b.priority - a.priority).slice(0, 2);
}

/**
 * The same bounds outside which `lookThrough` warns about a summary.
 */
const [shortest, longest] = [70, 160];

/** Of the sentences with which the guide introduces its topics. */
function summaryFor(topic: string, ids: readonly GuideTopicId[]): string {
  let summary = /[.؟?!]$/.test(topic) ? topic : `${topic}.`;
  const others = topics.map(({ id }) => id).filter((id) => id === 'getting-started' || id === 'app-tour');
  // A sentence that would go past 160 is passed over, and a shorter one may still fit: from 50
  // characters, one of 120 would make 171 and is left out, then one of 60 makes 111 and ends the
  // loop.
  for (const id of [...ids, ...others]) {
    if (summary.length >= shortest) break;
    const next = `${summary} ${t(...guideTopics[id].summary)}`;
    if (next.length <= longest) summary = next;
  }
  return summary;
}
