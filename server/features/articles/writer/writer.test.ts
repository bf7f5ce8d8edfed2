import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { WritingJob } from '#core/model/records/article-writing.ts';
import { type StandIn, startStandIn } from '#server/ai/stand-in.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { startServer } from '#server/testing.ts';
import { buildSite } from '../site/build.ts';
import { resumeJobs } from './jobs.ts';

/**
 * Stays the same over a restart, so the reopened server finds the jobs of the one before.
 */
let folder: string;
let world: Awaited<ReturnType<typeof startServer>>;
let root: Awaited<ReturnType<typeof world.device>>;
let standIn: StandIn;

/**
 * Used at the start and again after the restart. It replaces world and root, so the helpers below
 * must read them at each call and not keep a copy.
 */
async function open() {
  world = await startServer(folder);
  const [, mobile] = provideStaff(world.server.db);
  root = await world.device(mobile!);
}
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'varnu-writer-'));
  standIn = await startStandIn();
  await open();
});
// The folder goes last, once the server that works in it is closed.
afterAll(async () => {
  await standIn.close();
  await world.app.close();
  await rm(folder, { recursive: true, force: true });
});

const path = '/admin/article/ai';
/**
 * Looks the job up in the list of jobs, so each call shows its present state.
 */
const jobOf = async (id: string): Promise<WritingJob> =>
  (await root.send(`${path}/job`)).data.data.find((job: WritingJob) => job.id === id);
/**
 * Returns as soon as the job is accepted; what becomes of it must be awaited with becomes.
 */
const write = async (more: object) => (await root.send(`${path}/job`, more)).data.id as string;
const becomes = (id: string, status: string) => expect.poll(async () => (await jobOf(id)).status).toBe(status);
const useModel = (writerModel: string) =>
  root.send(`${path}/setting`, { baseUrl: standIn.baseUrl, model: 'ok', writerModel });

const question = 'چگونه بودجهٔ خانواده بنویسیم؟';

// Has to run before the first useModel, as it expects the warning about a missing model.
test('without a model an article is written from the guide, once', async () => {
  await root.send(`${path}/keyword`, { keyword: question, cluster: 'budgeting', isQuestion: true, searchVolume: 1200 });
  // Five are asked for, but the one stored keyword yields a single idea. The second call returns
  // nothing, since that idea exists already.
  const [idea] = (await root.send(`${path}/suggest`, { count: 5 })).data;
  expect((await root.send(`${path}/suggest`, { count: 5 })).data).toEqual([]);
  const id = await write({ topic: idea.title, primaryKeyword: idea.primaryKeyword, suggestionId: idea.id });
  await becomes(id, 'succeeded');
  const { articleId, qualityReport } = await jobOf(id);
  expect(qualityReport!.warnings[0]).toBe('Written without a language model, from the guide.');
  const article = (await root.send(`/admin/article/${articleId}`)).data;
  expect(article).toMatchObject({ status: 'draft', aiGenerated: true, title: question });
  expect(article.summary.length).toBeGreaterThanOrEqual(70);
  // Writing the article has used up the suggestion, so it no longer counts as new.
  expect((await root.send(`${path}/suggestion?status=new`)).data).toEqual([]);

  // The same question in another spelling and without its question mark still meets the first
  // article.
  const again = await write({ topic: 'چگونه بودجه‌ی خانواده بنویسیم' });
  await becomes(again, 'conflict');
  expect((await jobOf(again)).conflictArticleId).toBe(articleId);
  // Another try would meet the same article, so a job in conflict cannot be repeated.
  expect((await root.send(`${path}/job/retry/${again}`, {})).status).toBe(409);

  // Its cover is composed here; a picture in the text needs a service.
  const [cover] = (await root.send(`${path}/image?articleId=${articleId}`)).data;
  const { attachmentId } = (await root.send(`${path}/image/generate/${cover.id}`, { headline: 'بودجه' })).data;
  expect((await root.send(`/admin/article/${articleId}`)).data.coverId).toBe(attachmentId);
  // Asked of the server directly, because the picture is compared as raw text and not as JSON.
  const { body } = await world.app.inject({
    url: `/api/v1/admin/article/media/${attachmentId}`,
    headers: root.headers,
  });
  // The dot does not match a line break, so the headline has to stand in the first line of the
  // SVG.
  expect(body).toMatch(/^<svg.*بودجه/);
});

test('a job survives a restart, and a cancelled one ends the call to the model', async () => {
  await useModel('silent');
  const id = await write({ topic: 'Savings' });
  await expect.poll(() => standIn.sent.length).toBe(1);
  expect(await jobOf(id)).toMatchObject({ status: 'running', stage: 'write' });
  // Closing the server ends the open call but does not cancel the job, which is what lets it be
  // resumed.
  await world.app.close();
  await expect.poll(() => standIn.sent[0]!.isAbandoned).toBe(true);

  await open();
  // Resuming starts the writing again from the beginning, hence a second call to the model.
  resumeJobs(world.server);
  await expect.poll(() => standIn.sent.length).toBe(2);
  await root.send(`${path}/job/cancel/${id}`, {});
  expect((await jobOf(id)).status).toBe('canceled');
  await expect.poll(() => standIn.sent[1]!.isAbandoned).toBe(true);
});

test('what a model hands in is looked through, and nonsense is no article', async () => {
  await useModel('nonsense');
  const failed = await write({ topic: 'Nonsense' });
  await becomes(failed, 'failed');
  expect((await jobOf(failed)).error).toMatch(/no article/);

  // Holds one case of each kind: a heading of the top level, a link to an unknown page, a link to
  // a listed one, a planned picture and a picture from elsewhere.
  const content =
    '# Top\n\n[Somewhere](https://evil.example) and [reports](/app/reports).\n\n![A tree](ai-image:1)\n\n![](https://evil.example/pixel.png)';
  // A sentence stands before the JSON, and the draft must be found all the same.
  standIn.answer = () =>
    `Here it is:\n${JSON.stringify({ title: 'Trees', content, pictures: [{ alt: 'C' }, { alt: 'T' }] })}`;
  // Must be stored before the job starts, or the link to the reports would lose its address like
  // the other one.
  await root.send(`${path}/link`, { title: 'Reports', url: '/app/reports' });
  expect((await root.send(`${path}/link`, { title: 'Trap', url: 'javascript:alert(1)' })).status).toBe(422);
  await useModel('ok');
  const id = await write({ topic: 'Trees' });
  await becomes(id, 'succeeded');
  const { articleId, qualityReport } = await jobOf(id);
  expect(qualityReport).toMatchObject({ stats: { internalLinks: 1, images: 1 } });
  const article = (await root.send(`/admin/article/${articleId}`)).data;
  // The heading has moved down one level, and the unknown link has left its words behind as plain
  // text.
  expect(article.content).toContain('## Top\n\nSomewhere and [reports](/app/reports).');
  expect(article.content).not.toContain('evil.example');

  // What is left after one round joins to the next link.
  const joining =
    '[a [b](https://evil.example)](https://evil.example) https://evil.example/x **https://evil.example/y**\n\n![![c](https://evil.example/1.png)](https://evil.example/2.png)';
  // The listed link is there so that the page can be checked for something that has to remain.
  standIn.answer = () => JSON.stringify({ title: 'Hidden', content: `${joining}\n\n[reports](/app/reports)` });
  const hidden = await write({ topic: 'Hidden' });
  await becomes(hidden, 'succeeded');
  const hiddenId = (await jobOf(hidden)).articleId;
  await root.send(`/admin/article/publish/${hiddenId}`, {});
  buildSite(world.server.db);
  const page = (await world.app.inject('/blog/hidden')).body;
  // Shows that the text did reach the page; without this, an empty page would pass the next check.
  expect(page).toContain('href="/app/reports"');
  expect(page).not.toContain('evil.example');

  // A picture for a live article stays out of it until its text is published.
  await root.send(`/admin/article/publish/${articleId}`, {});
  await root.send(`${path}/image-model`, { model: 'ok' });
  // The first slot is the cover, and the second is the picture in the text.
  const picture = (await root.send(`${path}/image?articleId=${articleId}`)).data[1];
  const { attachmentId } = (await root.send(`${path}/image/generate/${picture.id}`, {})).data;
  await root.send(`${path}/image/attach/${picture.id}`, { attachmentId });
  // Attaching leaves the content the visitors see as it was.
  expect((await root.send(`/admin/article/${articleId}`)).data.content).toBe(article.content);
  buildSite(world.server.db);
  expect((await world.app.inject(`/blog/${article.slug}`)).body).not.toContain(attachmentId);

  // What comes back is no picture: the cover is composed without one, and says so.
  const [model] = (await root.send(`${path}/image-model`)).data.data;
  await root.send(`${path}/image-model/edit/${model.id}`, { model: 'nonsense' });
  const slots = async () => (await root.send(`${path}/image?articleId=${articleId}`)).data;
  const [cover] = await slots();
  // A picture in the text has nothing to fall back on, so the same failure is an error here.
  expect((await root.send(`${path}/image/generate/${picture.id}`, {})).message).toMatch(/Empty answer/);
  const { data } = await root.send(`${path}/image/generate/${cover.id}`, { headline: 'Trees' });
  // The slot is done and has an attachment, yet keeps the error code of the failed drawing.
  expect((await slots())[0]).toMatchObject({ status: 'done', attachmentId: data.attachmentId, error: 'empty_answer' });
});

test('a key that was typed while a colleague changed the address goes to neither service', async () => {
  const opened = (await root.send(`${path}/setting`)).data;
  const other = 'https://other.example/v1';
  // Plays the colleague, whose change of address is saved first.
  await root.send(`${path}/setting`, { ...opened, baseUrl: other, before: opened });
  // Form and before both hold the old address: this person has typed a key and knows nothing of
  // the change.
  const typed = { ...opened, apiKey: 'secret-1234', before: opened };
  const refused = await root.send(`${path}/setting`, typed);
  expect(refused).toMatchObject({ status: 409, present: { baseUrl: other } });
  expect((await root.send(`${path}/setting`)).data).toMatchObject({ baseUrl: other, hasApiKey: false });
  // Who has read that and saves once more means the address of the form.
  const again = await root.send(`${path}/setting`, { ...typed, before: { ...opened, baseUrl: other } });
  // This time before holds the colleague's address, so the old one in the form counts as a
  // deliberate change, and the key is stored for it.
  expect(again.data).toMatchObject({ baseUrl: opened.baseUrl, hasApiKey: true });
});
