// What a language model is told before a question. The base follows from what the assistant has to work with; the office adds
// a text of its own, and every one of its versions is kept.

import { newId } from '#core/model/ids.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { type TextTriple, textsIn } from '#core/model/language.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listRecords, writeRecord } from '#server/store/records.ts';
import { featuresIn, toolsIn } from './capabilities.ts';

const promptKind = 'assistant-prompt';
/** In code points. */
export const longestAddendum = 4000;
export const lengthOf = (text: string): number => Array.from(text).length;

interface PromptVersion {
  readonly id: string;
  readonly body: string;
  readonly note: string;
  /** People get this one. */
  readonly enabled: boolean;
  readonly createdAt: string;
  readonly createdById: string | null;
}

/** The newest first. */
export const promptVersions = (db: Database): readonly PromptVersion[] =>
  listRecords(db, everybody, promptKind)
    .map(({ id, doc, madeAt, updatedAt }) => {
      const { body, note, enabled, createdById } = docOf(doc);
      return {
        id,
        body: typeof body === 'string' ? body : '',
        note: textOf(note),
        enabled: enabled === true,
        createdAt: madeAt ?? updatedAt,
        createdById: textOrNull(createdById),
      };
    })
    .sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));

export const liveVersion = (db: Database) => promptVersions(db).find(({ enabled }) => enabled);
export const addendumOf = (db: Database): string => liveVersion(db)?.body ?? '';

function write(db: Database, { id, createdAt: _, ...doc }: PromptVersion) {
  writeRecord(db, everybody, promptKind, id, { doc });
}

/** Takes the place of the one that people get now. Runs inside a transaction. */
export function goLive(db: Database, id: string) {
  for (const version of promptVersions(db)) {
    const enabled = version.id === id;
    if (version.enabled !== enabled) write(db, { ...version, enabled });
  }
}

/** Runs inside a transaction. */
export function keepVersion(db: Database, { id: createdById }: Person, body: string, note: string): string {
  const id = newId();
  write(db, { id, body, note, enabled: false, createdAt: '', createdById });
  goLive(db, id);
  return id;
}

const t = textsIn.fa;

interface PromptSection {
  readonly key: string;
  readonly title: TextTriple;
  readonly text: string;
}

/** The parts of the base, in Persian: so do most people ask. */
export function promptSections(): readonly PromptSection[] {
  const features = featuresIn(t).map(({ title, summary }) => `- ${title}: ${summary}`);
  const known = toolsIn(t).filter(({ description }) => description);
  return [
    {
      key: 'role',
      title: ['نقش', 'Role', 'الدور'],
      text: 'تو دستیار مالی برنامه‌ی وارنو هستی. کوتاه، ساده و به زبان پرسش جواب بده. حساب و کتاب کاربر را نمی‌بینی: درباره‌ی پول او عددی نگو و چیزی حدس نزن. اگر جواب را نمی‌دانی، همین را بگو.',
    },
    { key: 'features', title: ['بخش‌های برنامه', 'App features', 'أقسام التطبيق'], text: features.join('\n') },
    {
      key: 'tools',
      title: ['آنچه برنامه خودش جواب می‌دهد', 'What the app answers itself', 'ما يجيب عنه التطبيق بنفسه'],
      text: known.map(({ label, description }) => `- ${label}: ${description}`).join('\n'),
    },
  ];
}

export const basePrompt = (): string =>
  promptSections()
    .map(({ title, text }) => `## ${t(...title)}\n${text}`)
    .join('\n\n');
