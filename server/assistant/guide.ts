// What the assistant knows of the app itself: the guide, read out in the dialect of its answers.

import { sectionText } from '#core/model/guide/section-text.ts';
import type { GuideTopic, GuideTopicId } from '#core/model/guide/topic.ts';
import { guideTopics } from '#core/model/guide/topics.ts';
import { type AppLanguage, type Texts, textsIn } from '#core/model/language.ts';
import type { Answer } from './form.ts';

/** The topic of each page, by the subject that its questions carry. */
const topicOfScope: Readonly<Record<string, GuideTopicId>> = {
  home: 'app-tour',
  guide: 'getting-started',
  hesab_banki: 'bank-accounts',
  transaction: 'transactions',
  category: 'categories',
  budget: 'budgets',
  aghsat: 'aghsat',
  chek: 'chek',
  hadaf: 'hadaf',
  recurring: 'recurring',
  dong: 'dong',
  daraei: 'daraei',
  price_board: 'price-board',
  report: 'reports',
  calendar: 'calendar',
  building: 'buildings',
  payroll: 'payroll',
  hoshdar: 'hoshdar',
  notification: 'reminders',
  settings: 'profile-security',
  profile: 'profile-security',
};

/** What the page is for from which a question came. */
export function purposeOf(scope: string, t: Texts): Answer | undefined {
  // It has no topic of its own.
  if (scope === 'property') {
    return {
      text: t(
        'خانه‌ها و زمین‌هایت اینجا روی نقشه‌اند، با قیمت خرید و ارزش امروزشان.',
        'Your homes and land are here on the map, with what they cost and what they are worth today.',
        'منازلك وأراضيك هنا على الخريطة، مع ما كلّفته وما تساويه اليوم.',
      ),
    };
  }
  const id = Object.hasOwn(topicOfScope, scope) ? topicOfScope[scope] : undefined;
  if (!id) return;
  const { title, summary, sections } = guideTopics[id];
  return {
    text: [t(...summary), sections[0] && sectionText(sections[0], t)].filter(Boolean).join('\n\n'),
    links: [{ title: t(...title), route: `/app/guide/${id}` }],
  };
}

const tagsOf = (language: AppLanguage) => `guide, ${language}`;

/** By its tags the office's knowledge tells what comes from the guide, and for whom. */
export const isOfGuide = (tags: string) => tags.startsWith('guide, ');
export const isFor = (tags: string, language: AppLanguage) => !isOfGuide(tags) || tags.startsWith(tagsOf(language));

export interface GuideAnswer {
  /** The same for as long as the guide has it. */
  readonly key: string;
  readonly question: string;
  readonly answer: string;
  readonly keywords: string;
  readonly featureKey: string;
  readonly tags: string;
}

const languages: readonly AppLanguage[] = ['fa', 'en', 'ar'];

/** The words that people use for a topic, in the letters of the language, and what they want to do with anything. */
const keywordsOf = ({ words }: GuideTopic, language: AppLanguage) =>
  [
    ...words.split(' ').filter((word) => /[a-z]/i.test(word) === (language === 'en')),
    textsIn[language](
      'ساختن بسازم ثبت اضافه عوض تغییر حذف',
      'create add change set record delete',
      'إنشاء إضافة تغيير حذف',
    ),
  ].join(' ');

/** All that the guide can answer, in each language. */
export const guideAnswers = (): readonly GuideAnswer[] =>
  Object.entries(guideTopics)
    .filter(([, topic]) => !topic.isForStaff)
    .flatMap(([id, topic]) => languages.flatMap((language) => answersOf(id, topic, language)));

function answersOf(featureKey: string, topic: GuideTopic, language: AppLanguage): readonly GuideAnswer[] {
  const t = textsIn[language];
  const title = t(...topic.title);
  const whatFor = {
    question: t(`بخش ${title} برای چیست؟`, `What is ${title} for?`, `ما فائدة قسم ${title}؟`),
    answer: t(...topic.summary),
    keywords: '',
  };
  const howTo = topic.sections.map((section) => ({
    question: `${title}: ${t(...section.title)}`,
    answer: sectionText(section, t),
    keywords: keywordsOf(topic, language),
  }));
  const problems = (topic.problems ?? []).map(({ question, answer }) => ({
    question: t(...question),
    answer: t(...answer),
    keywords: '',
  }));
  return [whatFor, ...howTo, ...problems].map((one, index) => ({
    ...one,
    featureKey,
    tags: tagsOf(language),
    key: `${featureKey} ${language} ${index}`,
  }));
}
