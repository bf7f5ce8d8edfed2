// The rules by which articles are written.
import type { Written } from '#admin/editor/index.ts';
import { noteChange } from '#core/live/revisions.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { ArticleSkill } from '#core/model/records/article-writing.ts';
import { accepted, apiPath, ask, post, sendEdit } from '#core/network/index.ts';

export const skillTable = 'article-skill';
const path = '/admin/article/ai/skill';
const read = (told: unknown) => ArticleSkill.read(docOf(told));

export const skillsProvider = serverSnapshot<readonly ArticleSkill[]>({
  load: () => ask((told) => listOf(docOf(told).data, ArticleSkill.read), path),
  freshFor: 10_000,
  table: skillTable,
});

/**
 * Every write to the skills in this module goes through here, so the change is noted after the
 * post whichever way it began. The reader is a parameter because some answers hold a skill and
 * others just an acceptance.
 */
async function change<T>(readAnswer: (told: unknown) => T, address: string, body: object = {}) {
  const answer = await post(readAnswer, address, body);
  noteChange(skillTable);
  return answer;
}

/**
 * Answers with a skill read from the reply, while makeDefault reads no skill from its reply.
 */
export const duplicateSkill = (id: string) => change(read, apiPath`/admin/article/ai/skill/duplicate/${id}`);
export const makeDefault = (id: string) => change(accepted, apiPath`/admin/article/ai/skill/set-default/${id}`);

export const writtenSkills: Written<ArticleSkill> = {
  record: ArticleSkill,
  // Spaces don't count: a title of '  ' is as good as none, and both title and content are needed.
  hasContent: ({ title, content }) => title.trim() !== '' && content.trim() !== '',
  // The next article is written by it.
  isOut: 'always',
  table: skillTable,
  load: (id) => ask(read, apiPath`/admin/article/ai/skill/${id}`),
  save(saved, draft) {
    // Title and description are trimmed here, over what the record's own body gives. The content
    // goes out as that body has it.
    const body = { ...ArticleSkill.body(draft), title: draft.title.trim(), description: draft.description.trim() };
    // Without a saved skill it is a new one, posted whole under the id that the draft already
    // carries.
    if (!saved) return change(read, path, { id: draft.id, ...body });
    // An existing skill is compared by bodies, the saved against the trimmed one, and the callback
    // posts the edit that sendEdit hands over.
    return sendEdit(saved, ArticleSkill.body(saved), body, (edit) =>
      change(read, apiPath`/admin/article/ai/skill/edit/${saved.id}`, edit),
    );
  },
  backups: 'article.skill.backup',
};
