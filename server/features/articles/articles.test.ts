/*
 * Tests the articles from the outside, by requests to a running server: addresses, publishing,
 * scheduling, rights and pictures. All tests share one server and its data, so each writes its own
 * articles or puts back what it changed. Public pages change when buildSite runs, which is why
 * many tests call it between an edit and a look at the page. Time is moved by letTimePass, without
 * waiting.
 */
import { expect, test } from 'vitest';
import type { Article } from '#core/model/records/article.ts';
import { letTimePass } from '#server/clock/clock.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { startServer } from '#server/testing.ts';
import { buildSite } from './site/build.ts';

const { app, server, device, deviceAs } = await startServer();
/**
 * The second of the returned values is the mobile of the person who does the office's work in
 * these tests.
 */
const [, rootMobile] = provideStaff(server.db);
const root = await device(rootMobile!);

/**
 * Title and content have defaults, so a test names only what matters to it.
 */
const write = async (article: object) =>
  (await root.send('/admin/article', { title: 'Loans', content: 'How to borrow.', ...article })).data as Article;
const edit = (id: string, changes: object) => root.send(`/admin/article/edit/${id}`, changes);
const publish = (id: string) => root.send(`/admin/article/publish/${id}`, {});
/**
 * Slugs may hold Persian letters, so they are encoded for the address.
 */
const page = async (slug: string) => {
  const { statusCode, body, headers } = await app.inject(`/blog/${encodeURIComponent(slug)}`);
  return { status: statusCode, body, headers };
};
/**
 * The ids that the signed-in list of articles gives, as opposed to the public pages.
 */
const listed = async () => ((await root.send('/article')).data as { id: string }[]).map(({ id }) => id);

test('readers see exactly what was published, at an address that stays', async () => {
  const { id, slug } = await write({ title: 'راهنمای وام' });
  expect(slug).toBe('راهنمای-وام');
  // The same title again: the address is taken, so the later article gets the number 2.
  expect((await write({ title: 'راهنمای وام' })).slug).toBe('راهنمای-وام-2');
  // As long as it is a draft, the address follows the title.
  expect((await edit(id, { title: 'راهنمای وام مسکن' })).data.slug).toBe('راهنمای-وام-مسکن');
  // Back to the first title and so to the first address, which the checks below go on using. The
  // article does not count its own address as taken.
  await edit(id, { title: 'راهنمای وام' });
  buildSite(server.db);
  // A build leaves drafts out.
  expect((await page(slug)).status).toBe(404);

  await publish(id);
  buildSite(server.db);
  expect((await page(slug)).body).toContain('How to borrow.');
  expect(await listed()).toContain(id);
  // A new title reaches readers with the next build, at the old address.
  expect((await edit(id, { title: 'Borrowing' })).data.slug).toBe(slug);
  // The 2027 belongs to the title and is no number added to tell two articles apart. If it were
  // taken for one, "budget" would look like the address it already has, and the typed one would be
  // ignored.
  const yearly = await write({ title: 'budget 2027' });
  await publish(yearly.id);
  expect((await edit(yearly.id, { typedSlug: 'budget' })).data.slug).toBe('budget');
  // The edit is stored, but readers still get the page of the last build.
  expect((await page(slug)).body).not.toContain('Borrowing');
  buildSite(server.db);
  expect((await page(slug)).body).toContain('Borrowing');
  // Its text cannot be emptied, and taken back it is gone at once.
  expect((await edit(id, { content: ' ' })).status).toBe(422);
  // No build follows here: taking an article back has to work on the page and on the list at once.
  await root.send(`/admin/article/unpublish/${id}`, {});
  expect([(await page(slug)).status, (await listed()).includes(id)]).toEqual([404, false]);
});

test('who shares an article shows a photo of its cover, for as long as it is out', async () => {
  // Uses an article that the server already has published, not one written here.
  const [first] = (await root.send('/admin/article?filter=')).data.data.filter(
    (article: { status: string }) => article.status === 'published',
  );
  buildSite(server.db);
  const address = /og:image" content="([^"]+)"/.exec((await page(first.slug)).body)![1]!;
  // The page names a full address; inject needs only its path and query.
  const { pathname, search } = new URL(address);
  const asked = await app.inject(pathname + search);
  // Bytes 1 to 3 of a PNG file spell its name, so this checks the picture itself and not just its
  // header.
  expect([asked.statusCode, asked.headers['content-type'], asked.rawPayload.toString('latin1', 1, 4)]).toEqual([
    ...[200, 'image/png', 'PNG'],
  ]);
  // The same picture comes without the query, too.
  expect((await app.inject(pathname)).rawPayload).toEqual(asked.rawPayload);
  await root.send(`/admin/article/unpublish/${first.id}`, {});
  expect((await app.inject(pathname)).statusCode).toBe(404);
  // Published again, because the other tests share this server.
  await root.send(`/admin/article/publish/${first.id}`, {});
});

test('an article with a very long title can be read, too', async () => {
  // The first title has 136 characters. The second is made of 300 signs that take two UTF-16 units
  // each: if a slug were cut in the middle of one, encodeURIComponent would throw in page.
  for (const title of ['راهنمای وام مسکن '.repeat(8), '𐤀'.repeat(300)]) {
    const { id, slug } = await write({ title });
    await publish(id);
    buildSite(server.db);
    expect((await page(slug)).status).toBe(200);
  }
});

test('nothing in a text ever runs', async () => {
  const script = '<script>alert(1)</script>';
  // Markdown with a javascript link, a raw script and an image text that tries to close its
  // attribute with a quote. The ordinary link to /blog has to survive.
  const content = `[x](javascript:alert(1)) [Blog](/blog) ${script}\n\n![" onerror="alert(1)](https://a.example/a.png)`;
  const html = `<p onclick="alert(1)">Yes &amp; no</p>${script}<a href="javascript:alert(1)">a</a><iframe src="/"></iframe><a href='/app'>b</a>`;
  // The script stands in title, summary, content, SEO title and tag, since each may reach the page
  // by a way of its own. The second article brings the same tricks as HTML.
  const written = [
    await write({ title: script, summary: script, content, seoTitle: `</title>${script}`, tags: [script] }),
    await write({ title: 'Old', content: html, contentFormat: 'html' }),
  ];
  for (const { id } of written) await publish(id);
  buildSite(server.db);
  for (const { slug } of written) {
    const { body, headers } = await page(slug);
    // With a slash at the end the address gives the same page.
    expect((await app.inject(`/blog/${encodeURIComponent(slug)}/`)).body).toBe(body);
    // Looks for live tags and attributes only. Escaped text such as &lt;script&gt; may stay, and
    // is expected below.
    expect(body).not.toMatch(/<script|<iframe|="javascript|\son(?:click|error)="/i);
    // The header is a second barrier, should something get through the cleaning of the text.
    expect(headers['content-security-policy']).toMatch(/default-src 'none'.*sandbox allow-popups/);
  }
  expect((await page(written[0]!.slug)).body).toContain('&lt;script&gt;alert(1)&lt;/script&gt;</h1>');
  expect((await page(written[0]!.slug)).body).toContain('<a href="/blog">Blog</a>');
  // The click handler is gone, the paragraph is kept, and &amp; is not escaped a second time.
  expect((await page(written[1]!.slug)).body).toContain('<p>Yes &amp; no</p>');
  expect((await app.inject('/blog')).body).not.toContain('<script');
});

test('a scheduled article comes out by itself, also when the server was off', async () => {
  const { id } = await write({ title: 'Later' });
  const at = Date.now() + 60_000;
  const schedule = (moment: number) =>
    root.send(`/admin/article/schedule/${id}`, { scheduledAt: new Date(moment).toISOString() });
  // A moment that has passed, even by a millisecond, is refused.
  expect((await schedule(Date.now() - 1)).status).toBe(422);
  expect((await schedule(at)).data).toMatchObject({ status: 'scheduled' });
  // One millisecond early: nothing may come out yet.
  letTimePass(server, { until: at - 1 });
  expect((await root.send(`/admin/article/${id}`)).data.status).toBe('scheduled');
  // The clock jumps to an hour after the moment, as if the server had slept through it. The
  // article must still come out, and its schedule is cleared.
  letTimePass(server, { until: at + 3_600_000 });
  expect((await root.send(`/admin/article/${id}`)).data).toMatchObject({ status: 'published', scheduledAt: null });
});

/**
 * Not a whole picture, only as much as the server needs to take it for a PNG and to read its size,
 * which a test below expects as 1024 by 512.
 */
const png = [0x89, 0x50, 0x4e, 0x47, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 4, 0, 0, 0, 2, 0];
function picture(objectId: string, objectColumn: string) {
  const form = new FormData();
  // Form fields are text, so main is sent as "true" or "false"; it is true for a cover only.
  const fields = { objectType: 'article', objectColumn, objectId, main: String(objectColumn === 'cover') };
  for (const [name, value] of Object.entries(fields)) form.set(name, value);
  form.set('file', new File([new Uint8Array(png)], 'a.png'));
  return form;
}

/** Somebody who writes and throws away, but brings nothing out. */
async function startWriter() {
  const { data: role } = await root.send('/role', { name: 'Writer', code: 'writer', roleType: 'admin' });
  // There is no article_publish among them, and the refusals with 403 below rest on that.
  const permissions = ['menu', 'create', 'update', 'list', 'delete'].map((deed) => `article_${deed}`);
  await root.send(`/role/edit/${role.id}`, { permissions });
  return deviceAs('09121110301', role.id);
}
const writer = await startWriter();

test('a picture is for everybody, and brings no half sentence to readers', async () => {
  const { id, slug } = await write({ title: 'Pictures' });
  await publish(id);
  // Allowed although the article is out: a picture beside the text is not seen until the text
  // shows it. A cover would be seen, hence the refusal further down.
  const sent = await writer.send('/attachment', picture(id, 'media'));
  // Who may not publish changes neither text nor cover of what is out.
  expect((await writer.send(`/admin/article/edit/${id}`, { content: 'Half a' })).status).toBe(403);
  expect((await writer.send('/attachment', picture(id, 'cover'))).status).toBe(403);
  const cover = (await root.send('/attachment', picture(id, 'cover'))).data.id;
  expect((await root.send(`/admin/article/${id}`)).data.coverId).toBe(cover);

  // The host is a foreign one on purpose. The page has to show the picture by its path alone,
  // wherever the text was written.
  const address = `http://elsewhere:1/api/v1/article/media/${sent.data.id}`;
  // The second image has an address that is no picture yet, and it must not reach the page.
  await edit(id, { content: `Text\n\n![Tree](${address})\n\n![Open](ai-image:2)` });
  buildSite(server.db);
  const { body } = await page(slug);
  expect(body).toContain(`<img src="/api/v1/article/media/${sent.data.id}" alt="Tree" width="1024" height="512"`);
  expect(body).not.toContain('ai-image');
  const { statusCode, headers } = await app.inject(`/api/v1/article/media/${sent.data.id}`);
  expect([statusCode, headers['content-type'], headers['cross-origin-resource-policy']]).toEqual([
    ...[200, 'image/png', 'cross-origin'],
  ]);
});

test('what will come out by itself is held like what is out', async () => {
  const { id } = await write({ title: 'Tomorrow' });
  const scheduledAt = new Date(Date.now() + 86_400_000).toISOString();
  // Its editor is open, and does not know yet.
  await root.send(`/admin/article/schedule/${id}`, { scheduledAt });
  // The sender believes that it is a draft while it is scheduled. The status sent along gives this
  // away, and the edit is refused as a conflict.
  expect((await edit(id, { content: 'Half a', status: 'draft' })).status).toBe(409);
  // With the right status the same person may edit, and this text is the one that has to last to
  // the end of the test.
  expect((await edit(id, { content: 'A whole sentence.', status: 'scheduled' })).status).toBe(200);
  const tries = [
    writer.send(`/admin/article/edit/${id}`, { content: 'Other words' }),
    writer.send(`/admin/article/delete/${id}`, {}),
    writer.send('/attachment', picture(id, 'cover')),
  ];
  expect((await Promise.all(tries)).map(({ status }) => status)).toEqual([403, 403, 403]);
  // Nor does it know that the time has come.
  letTimePass(server, { until: Date.parse(scheduledAt) + 1 });
  // Now it is published, so "scheduled" is out of date in its turn.
  expect((await edit(id, { content: 'Half a', status: 'scheduled' })).status).toBe(409);
  expect((await root.send(`/admin/article/${id}`)).data.content).toBe('A whole sentence.');
});

test('the pictures of an article stay where they are shown, and those of a draft out of sight', async () => {
  const { id } = await write({ title: 'Shown' });
  const shown = (await writer.send('/attachment', picture(id, 'media'))).data.id;
  const cover = (await writer.send('/attachment', picture(id, 'cover'))).data.id;
  // The public address of a cover goes by the id of the article, not of the picture.
  const coverStatus = async () => (await app.inject(`/api/v1/article/cover/${id}`)).statusCode;
  expect(await coverStatus()).toBe(404);
  const household = await device('09121110302');
  // A household may not even list the pictures of a draft.
  expect((await household.send(`/attachment/article/media/${id}`)).status).toBe(403);

  // The text shows both pictures, also the one that serves as cover, so both are in use when they
  // are deleted below.
  await edit(id, { content: `![Tree](/api/v1/article/media/${shown})\n\n![Sky](/api/v1/article/media/${cover})` });
  await publish(id);
  buildSite(server.db);
  expect(await coverStatus()).toBe(200);
  await writer.send(`/attachment/delete/${shown}`, {});
  await root.send(`/attachment/delete/${cover}`, {});
  // The article has lost its cover, while the picture itself is still shown in the published text.
  expect((await root.send(`/admin/article/${id}`)).data.coverId).toBeNull();
  const statusesOf = () =>
    Promise.all(
      [shown, cover].map(async (picture) => (await app.inject(`/api/v1/article/media/${picture}`)).statusCode),
    );
  // Deleting an attachment must not leave holes in a page that readers have.
  expect(await statusesOf()).toEqual([200, 200]);

  // What is taken back is gone for readers and households, and still there for the office.
  await root.send(`/admin/article/unpublish/${id}`, {});
  expect(await statusesOf()).toEqual([404, 404]);
  const { headers: ofHousehold } = household;
  // Neither the office's address nor the general download lets a household in by a side door.
  for (const path of ['admin/article/media', 'attachment/download']) {
    const url = `/api/v1/${path}/${shown}`;
    expect((await app.inject({ url, headers: ofHousehold })).statusCode).toBeGreaterThan(400);
  }
  // The deleted picture is still there for a writer of the office, since the text of the draft
  // goes on showing it.
  expect((await app.inject({ url: `/api/v1/admin/article/media/${shown}`, headers: writer.headers })).statusCode).toBe(
    200,
  );
  // One that was left out of the text goes with the next build.
  await edit(id, { content: `![Sky](/api/v1/article/media/${cover})` });
  await publish(id);
  buildSite(server.db);
  // The first picture was deleted and is now out of the text as well, so it is gone. The other was
  // deleted too, but the text still shows it.
  expect(await statusesOf()).toEqual([404, 200]);
});
