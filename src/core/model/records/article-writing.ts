// What the office's article writer works with: keywords, rules of writing, links, ideas, and the articles under way.
import { numberOrNull, textListOf } from '../json.ts';
import { among, anyNumber, anyTexts, filledText, lenient, lenientTextOr, time, yes } from '../lenient-fields.ts';
import { byServer, type Doc, isDoc, record, written } from '../record.ts';

const unlessOff = lenient((value) => value !== false);
const wholeIn = (value: unknown) => {
  const number = numberOrNull(value);
  return number === null ? null : Math.trunc(number);
};
const whole = lenient((value) => wholeIn(value) ?? 0);
const wholeOrNull = lenient(wholeIn);

export const keywordStatuses = ['idea', 'planned', 'covered', 'skip'] as const;
export type KeywordStatus = (typeof keywordStatuses)[number];

export interface ScoreReason {
  readonly code: string;
  readonly points: number;
  readonly value: number | null;
  readonly slug: string | null;
}

export interface KeywordScore {
  readonly seoScore: number;
  readonly geoScore: number;
  readonly opportunity: number;
  /** Neither volume nor difficulty is known. */
  readonly noData: boolean;
  /** Of an article about the same. */
  readonly conflictSlug: string | null;
  readonly reasons: readonly ScoreReason[];
}

const readScore = (value: unknown): KeywordScore => {
  const held: Doc = isDoc(value) ? value : { noData: true };
  const reasons = Array.isArray(held.reasons) ? held.reasons.filter(isDoc) : [];
  return {
    seoScore: wholeIn(held.seoScore) ?? 0,
    geoScore: wholeIn(held.geoScore) ?? 0,
    opportunity: wholeIn(held.opportunity) ?? 0,
    noData: held.noData === true,
    conflictSlug: filledText.read(held.conflictSlug),
    reasons: reasons.map(({ code, points, value: measured, slug }) => ({
      code: String(code ?? ''),
      points: wholeIn(points) ?? 0,
      value: numberOrNull(measured),
      slug: filledText.read(slug),
    })),
  };
};

/** What people search for, and how much an article about it would be worth. */
export const ArticleKeyword = record(
  'ArticleKeyword',
  {
    id: lenientTextOr(''),
    keyword: lenientTextOr(''),
    searchVolume: wholeOrNull,
    /** How hard it is to be found for it, from 0 to 100. */
    kd: wholeOrNull,
    cpc: anyNumber,
    intent: lenientTextOr(''),
    cluster: lenientTextOr(''),
    /** From 1, the most important, to 6. */
    tier: wholeOrNull,
    isQuestion: yes,
    serpNotes: filledText,
    status: among(keywordStatuses, 'idea'),
    score: byServer(lenient(readScore)),
  },
  {
    finish(body, { keyword, intent, cluster }) {
      Object.assign(body, { keyword: keyword.trim(), intent: intent.trim(), cluster: cluster.trim() });
    },
  },
);
export type ArticleKeyword = ReturnType<typeof ArticleKeyword.read>;

/** The rules by which an article is written. */
export const ArticleSkill = record('ArticleSkill', {
  id: lenientTextOr(''),
  title: lenientTextOr(''),
  description: lenientTextOr(''),
  content: written(lenientTextOr('')),
  enabled: unlessOff,
  isDefault: byServer(yes),
  version: byServer(lenient((value) => wholeIn(value) ?? 1)),
});
export type ArticleSkill = ReturnType<typeof ArticleSkill.read>;

export const linkKinds = ['home', 'page', 'feature', 'guide', 'tool', 'price', 'trust', 'article', 'other'] as const;
export type LinkKind = (typeof linkKinds)[number];

/** A page to which articles may lead. */
export const ArticleLink = record('ArticleLink', {
  id: lenientTextOr(''),
  title: lenientTextOr(''),
  url: lenientTextOr(''),
  anchor: lenientTextOr(''),
  description: lenientTextOr(''),
  kind: among(linkKinds, 'other'),
  priority: whole,
  enabled: unlessOff,
});
export type ArticleLink = ReturnType<typeof ArticleLink.read>;

/** An article that would be worth writing. */
export const TopicIdea = record('TopicIdea', {
  id: lenientTextOr(''),
  title: lenientTextOr(''),
  primaryKeyword: lenientTextOr(''),
  secondaryKeywords: anyTexts,
  intent: lenientTextOr(''),
  cluster: lenientTextOr(''),
  reason: lenientTextOr(''),
  seoScore: whole,
  geoScore: whole,
  conflictSlug: filledText,
  keywordId: filledText,
  /** new, used or dismissed */
  status: lenientTextOr(''),
  jobId: filledText,
  createdAt: time,
});
export type TopicIdea = ReturnType<typeof TopicIdea.read>;

const jobStatuses = ['queued', 'running', 'conflict', 'succeeded', 'canceled', 'failed'] as const;
export type JobStatus = (typeof jobStatuses)[number];
const jobStages = ['plan', 'write', 'validate', 'images', 'save'] as const;
export type JobStage = (typeof jobStages)[number];

export interface QualityReport {
  /** What was mended. */
  readonly fixes: readonly string[];
  /** What is left to do. */
  readonly warnings: readonly string[];
  readonly stats: { readonly words: number; readonly internalLinks: number; readonly images: number };
}

const readReport = (value: unknown): QualityReport | null => {
  if (!isDoc(value)) return null;
  const stats: Doc = isDoc(value.stats) ? value.stats : {};
  const count = (name: string) => wholeIn(stats[name]) ?? 0;
  return {
    fixes: textListOf(value.fixes),
    warnings: textListOf(value.warnings),
    stats: { words: count('words'), internalLinks: count('internalLinks'), images: count('images') },
  };
};

/** An article that the server writes. */
export const WritingJob = record('WritingJob', {
  id: lenientTextOr(''),
  topic: lenientTextOr(''),
  primaryKeyword: filledText,
  notes: filledText,
  skillId: filledText,
  suggestionId: filledText,
  status: among(jobStatuses, 'failed'),
  /** With how far it is behind a colon, such as "images:2/4". */
  stage: filledText,
  error: filledText,
  conflictArticleId: filledText,
  /** It is written although there is one about the same. */
  force: yes,
  articleId: filledText,
  qualityReport: lenient(readReport),
  model: filledText,
  /** The language in which it reports. */
  language: among(['fa', 'en', 'ar'], 'fa'),
  createdAt: time,
  startedAt: time,
  finishedAt: time,
});
export type WritingJob = ReturnType<typeof WritingJob.read>;

/** What the job does, and how far it is with that. */
export function stageOf({ stage }: Pick<WritingJob, 'stage'>): { readonly name?: JobStage; readonly detail?: string } {
  const [first = '', second = ''] = (stage ?? '').split(':').map((part) => part.trim());
  const name = jobStages.find((known) => known === first);
  return { ...(name && { name }), ...(second && { detail: second }) };
}
