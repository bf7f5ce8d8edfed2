// Help with an article that somebody writes by hand: by the office's language model, or by plain rules.
import { docOf, textOf } from '#core/model/json.ts';
import { whileWaited } from '#server/ai/asker.ts';
import { polished, summaryOf, titlesFor } from '#server/ai/plain-writing.ts';
import { officeModel } from '#server/ai/service.ts';
import { suggest } from '#server/ai/suggestions.ts';
import type { Routes } from '#server/api/server.ts';
import { Refusal } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { skills } from './office.ts';

/**
 * The order here is the order in which the status route lists them. `Kind` is derived from this
 * list, so a new name does not compile until `wishes` has an entry for it.
 */
const kinds = ['title', 'summary', 'seo', 'outline', 'tags', 'improve'] as const;
type Kind = (typeof kinds)[number];

interface Asked {
  readonly title: string;
  readonly content: string;
  readonly selection: string;
}

/** What rules can do. */
const plain: Partial<Record<Kind, (asked: Asked) => readonly string[]>> = {
  title: ({ content }) => titlesFor(content),
  summary: ({ content }) => [summaryOf(content)],
  seo: ({ content }) => [summaryOf(content)],
  // Improving looks at the selected passage alone; the other rules read the whole content.
  improve: ({ selection }) => [polished(selection)],
};

/**
 * Unlike `plain`, this has an entry for each kind, so with a model nothing has to be refused for
 * its kind.
 */
const wishes: Readonly<Record<Kind, (asked: Asked) => string>> = {
  title: ({ content }) => `Suggest five titles for this article, each as a text of its own:\n\n${content}`,
  summary: ({ content }) => `Suggest two summaries of this article, each of 70 to 160 characters:\n\n${content}`,
  seo: ({ content }) =>
    `Suggest two descriptions of this article for search engines, 70 to 160 characters each:\n\n${content}`,
  outline: ({ title, content }) =>
    `Suggest one outline with ## headings and a line under each, as one text.\nTitle: ${title}\nWritten so far:\n\n${content}`,
  tags: ({ content }) => `Suggest up to eight short tags for this article, each as a text of its own:\n\n${content}`,
  improve: ({ selection }) => `Improve the wording of this passage, with the same facts, as one text:\n\n${selection}`,
};

export const assistRoutes: Routes = (app, server) => {
  const { db } = server;
  // Worked out per request, so a model that is set up later counts at once. Without one, "outline"
  // and "tags" drop out and the other four stay.
  const possible = () => (officeModel(db) ? kinds : kinds.filter((kind) => plain[kind]));

  app.get('/admin/article/ai/status', ({ person }) => {
    requirePermission(person, 'article_create');
    return { data: { available: true, kinds: possible(), hasModel: officeModel(db) !== undefined } };
  });
  app.post('/admin/article/ai/assist', async ({ person, body }, reply) => {
    requirePermission(person, 'article_create');
    const sent = docOf(body);
    // A missing or unknown kind is treated as "improve", which then reads only the selection.
    const kind = kinds.find((name) => name === sent.kind) ?? 'improve';
    const asked = { title: textOf(sent.title), content: textOf(sent.content), selection: textOf(sent.selection) };
    const model = officeModel(db);
    if (!model) {
      // No rule for the kind gives undefined here, and that becomes the refusal. An empty list
      // would still be an answer.
      const suggestions = plain[kind]?.(asked);
      if (!suggestions) throw needsModel;
      return { data: { suggestions } };
    }
    // The skill marked as default guides the model. If none is marked, the wish goes out with an
    // empty guide.
    const guide = skills.all(db).find(({ isDefault }) => isDefault)?.content ?? '';
    const signal = whileWaited(reply);
    // The list holds just the office's own model, so no other is tried when it fails.
    const { suggestions } = await suggest(server, [model], { guide, wish: wishes[kind](asked), signal });
    return { data: { suggestions: suggestions.map(({ text }) => text) } };
  });
};

/**
 * One refusal serves all requests. It picks its language when it is told, which is why it holds a
 * function and not a text.
 */
const needsModel = new Refusal(409, (t) =>
  t(
    'برای این کار یک مدل هوش مصنوعی لازم است که هنوز تنظیم نشده.',
    'This needs a language model, and none is set up yet.',
    'يحتاج هذا إلى نموذج لغوي، ولم يُضبط أي نموذج بعد.',
  ),
);
