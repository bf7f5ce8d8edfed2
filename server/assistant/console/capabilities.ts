// What the assistant has to work with: the parts of the app that it can explain, and the forms that it answers.
import { sourceNames } from '#core/model/assistant-sources.ts';
import { guideTopics } from '#core/model/guide/topics.ts';
import type { Texts } from '#core/model/language.ts';
import { forms } from '../forms.ts';
import { isCard } from '../going-on.ts';
import { intents } from '../intents.ts';

/** How the forms of a topic of the guide begin. */
const formsOfTopic: Readonly<Record<string, RegExp>> = {
  'bank-accounts': /^(?:balance|account|moved)\./,
  transactions: /^(?:spent|earned|thing|t\.(?:expense|income|refund))/,
  budgets: /^(?:budgets?\.|d\.budget)/,
  aghsat: /^(?:loans?\.|t\.instalment|t\.new_loan)/,
  chek: /^(?:cheques?\.|t\.cheque)/,
  hadaf: /^(?:goals?\.|d\.goal|t\.put_aside)/,
  reports: /^(?:month|week|saved)\./,
  daraei: /^(?:assets?\.|price\.|t\.bought|t\.sold)/,
  plan: /^plan\./,
};

type Topic = (typeof guideTopics)[keyof typeof guideTopics];

const stepsOf = (topic: Topic, t: Texts) =>
  topic.sections.flatMap(({ blocks }) =>
    blocks.flatMap((block) => ('steps' in block ? block.steps.map((step) => t(...step)) : [])),
  );
const notesOf = (topic: Topic, t: Texts) =>
  topic.sections.flatMap(({ blocks }) =>
    blocks.flatMap((block) => ('tip' in block ? [t(...block.tip)] : 'warning' in block ? [t(...block.warning)] : [])),
  );

export const featuresIn = (t: Texts) =>
  Object.entries(guideTopics)
    .filter(([, { isForStaff }]) => !isForStaff)
    .map(([key, topic]) => ({
      key,
      title: t(...topic.title),
      route: `/app/guide/${key}`,
      aliases: topic.words.split(/\s+/).filter(Boolean),
      summary: t(...topic.summary),
      howTo: stepsOf(topic, t),
      notes: notesOf(topic, t).map((note) => note.replaceAll('**', '')),
      tools: [...forms.keys()].filter((form) => formsOfTopic[key]?.test(form)),
    }));

/** With the question that leads to each, as a description. */
export const toolsIn = (t: Texts) =>
  [...forms].map(([name, { label, key, uses, source }]) => ({
    ...{ name, label: t(...label), description: t(...intents[key]), source: t(...sourceNames[source]) },
    ...{ params: uses, required: [], write: isCard(name) },
  }));
