// What the assistant has to work with: the parts of the app that it can explain, and its tools.
import { guideTopics } from '#core/model/guide/topics.ts';
import type { Texts } from '#core/model/language.ts';
import { questionOf } from '../readings.ts';
import type { Intent } from '../taught.ts';
import type { Tool } from '../tool.ts';
import { accountTools } from '../tools/accounts.ts';
import { assetTools } from '../tools/assets.ts';
import { budgetTools } from '../tools/budgets.ts';
import { debtTools } from '../tools/debts.ts';
import { dueTools } from '../tools/dues.ts';
import { goalTools } from '../tools/goals.ts';
import { monthTools } from '../tools/months.ts';
import { outlookTools } from '../tools/outlook.ts';
import { savingTools } from '../tools/saving.ts';
import { spendingTools } from '../tools/spending.ts';
import { transactionDrafts } from '../tools/transaction-drafts.ts';
import { wealthTools } from '../tools/wealth.ts';
import { tools } from '../tools.ts';

type Tools = Readonly<Record<string, Tool>>;

/** By the topic of the guide. */
const toolsOfTopic: Readonly<Record<string, Tools>> = {
  'bank-accounts': { ...accountTools, ...wealthTools },
  transactions: { ...spendingTools, ...transactionDrafts },
  budgets: budgetTools,
  aghsat: debtTools,
  chek: dueTools,
  hadaf: { ...goalTools, ...savingTools },
  reports: monthTools,
  daraei: assetTools,
  plan: outlookTools,
};

const stepsOf = (topic: (typeof guideTopics)[keyof typeof guideTopics], t: Texts) =>
  topic.sections.flatMap(({ blocks }) =>
    blocks.flatMap((block) => ('steps' in block ? block.steps.map((step) => t(...step)) : [])),
  );
const notesOf = (topic: (typeof guideTopics)[keyof typeof guideTopics], t: Texts) =>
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
      tools: Object.keys(toolsOfTopic[key] ?? {}),
    }));

const asTitle = (label: string): string => label.slice(0, 1).toUpperCase() + label.slice(1);

/** With the questions that lead to each, as a description. */
export function toolsIn(t: Texts, intents: Iterable<Intent>) {
  const byTool = Map.groupBy(intents, ({ tool }) => tool);
  return Object.entries(tools).map(([name, { label, drafts = false }]) => {
    const own = byTool.get(name) ?? [];
    return {
      name,
      label: asTitle(t(...label)),
      description: own.map((intent) => questionOf(intent, t)).join(' '),
      params: [...new Set(own.flatMap(({ args }) => Object.keys(args)))],
      required: [],
      write: drafts,
    };
  });
}
