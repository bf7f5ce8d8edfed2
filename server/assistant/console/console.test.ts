/*
 * Drives the chat and the office's console routes against one server that is started once for all
 * tests. A household device, a second person and a staff device ask, choose and rate, while the
 * staff device changes intents, knowledge, switches, prompts and models. What counts is mostly the
 * next answer or listing after such a change. The tests share one database and run in order, so a
 * switch, forbidden word or answer left in place would bear on later ones, and several tests end
 * by putting things back.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startStandIn } from '#server/ai/stand-in.ts';
import { provideFamily } from '#server/demo/households.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { everybody, findStored } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { startServer } from '#server/testing.ts';
import { intentKind, provideAssistant } from '../office.ts';
import { layers } from '../turns.ts';
import { anonymous } from './anonymous.ts';

let world: Awaited<ReturnType<typeof startServer>>;
/**
 * Taken from what the server's own helper returns, so these variables follow it when its shape
 * changes.
 */
type Device = Awaited<ReturnType<typeof world.device>>;
let home: Device;
let friend: Device;
let staff: Device;
// The staff number is the second entry of what the staff provider returns. The friend is there
// because gaps and learnt words count distinct people, which one household device could not show.
beforeAll(async () => {
  world = await startServer();
  const [, root] = provideStaff(world.server.db);
  home = await world.device(provideFamily(world.server.db), 'fa');
  friend = await world.device('09121112233', 'fa');
  staff = await world.device(root!, 'fa');
});
afterAll(() => world.app.close());

const path = '/assistant/console';
/**
 * The question doubles as the session id, so a later reply to it, as in choose, lands in the same
 * session without any id being passed around.
 */
const ask = async (question: string, who = home) =>
  (await who.send('/assistant/chat', { question, sessionId: question })).data;
/**
 * A random session keeps earlier turns about the same question out of the conversation.
 */
const askAnew = async (question: string) =>
  (await home.send('/assistant/chat', { question, sessionId: crypto.randomUUID() })).data;
/** It was asked back, whatever the ear makes of such a word by now. */
const choose = ({ turnId }: { turnId: string }, question: string, code: string, who = home) => {
  // The reply below names this turn by its id, so the turn has to stand as one that offered
  // choices. Writing the layer directly makes that so, however the question was really answered.
  world.server.db.sql.run`UPDATE assistantTurn SET layer = ${layers.choices} WHERE id = ${turnId}`;
  return who.send('/assistant/chat', { question, sessionId: question, choiceReply: { choiceId: turnId, code } });
};
/**
 * Hands back only the status code, since callers either ignore it or expect a refusal. The request
 * is injected directly to name PUT as its method.
 */
const put = async (key: string, value: string) => {
  const payload = { key, value, note: '' };
  const { headers } = staff;
  const answer = await world.app.inject({ method: 'PUT', url: `/api/v1${path}/switches`, headers, payload });
  return answer.statusCode;
};
const evaluated = async () => (await staff.send(`${path}/intents/eval`)).data;
/**
 * Edits go by id while the tests know only the key. The result is undefined when no intent has
 * that key.
 */
const intentOf = async (key: string) =>
  (await staff.send(`${path}/intents`)).data.data.find((intent: { key: string }) => intent.key === key);

test('what two people asked in vain is one gap, and answered once somebody wrote it down', async () => {
  const [question, inOtherWords] = ['شعر حافظ رو برام بخون', 'یه شعر حافظ برام بخون'];
  expect((await ask(question)).answer).toMatch(/نمی‌دانم/);
  await ask(inOtherWords, friend);
  // A greeting is answered, so it must not show up among the gaps: the list of others below stays
  // empty.
  await ask('سلام');
  const gaps = async () => (await staff.send(`${path}/gaps?days=7`)).data;
  const [gap, ...others] = await gaps();
  expect(others).toEqual([]);
  expect(gap).toMatchObject({ question, users: 2, count: 2, bucket: expect.stringMatching(/./) });
  // An empty list dismisses nothing. It must not be read as "all of them".
  expect((await staff.send(`${path}/gaps/dismiss`, { ids: [] })).data.dismissed).toBe(0);

  await staff.send(`${path}/knowledge`, { question, answer: 'با آن فال می‌گیری.' });
  // The one gap carries the ids of both people's turns, hence 2 dismissed for a single entry.
  expect((await staff.send(`${path}/gaps/dismiss`, { ids: gap.ids })).data.dismissed).toBe(2);
  expect(await gaps()).toEqual([]);

  // What its pieces add to its words outlasts a restart.
  const method = async () =>
    (await staff.send(`${path}/knowledge/test`, { question: 'شعرحافظ بخون' })).data.hits[0]?.method;
  // Checked before embedding too, otherwise the later "pieces" would not prove that embedding made
  // the difference. The tested question runs two words together.
  expect(await method()).not.toBe('pieces');
  await staff.send(`${path}/knowledge/embed`, {});
  // Providing the assistant again on the same database stands for the restart.
  world.server.db.transaction(() => provideAssistant(world.server.db));
  expect(await method()).toBe('pieces');
  expect((await ask(inOtherWords)).answer).toMatch(/^با آن/);
  const [item] = (await staff.send(`${path}/knowledge?page=1&limit=1`)).data.data;
  // One hit, from the single chat answer above. The tries through the test route before it did not
  // count.
  expect(item).toMatchObject({ question, hits: 1 });

  await put('assistant.layer.curated', 'false');
  expect((await ask(inOtherWords)).answer).not.toMatch(/^با آن/);
  // Switched back on, because later tests work with written answers again.
  await put('assistant.layer.curated', 'true');
});

test('the office reads what was asked in vain, and not about whom', async () => {
  await ask('یه آهنگ شاد برای نرگس پخش کن');
  const gaps = (await staff.send(`${path}/gaps?days=7`)).data as { question: string }[];
  // Only the name gives way to the ellipsis. The words around it stay, so the office can still
  // tell what was wanted.
  expect(gaps.map(({ question }) => question)).toContain('یه آهنگ شاد برای … پخش کن');
});

test('switches hold at the next question, and take only what they can hold', async () => {
  // This person has asked more than one question in the tests before, so a quota of 1 is already
  // used up at the next one.
  await put('assistant.dailyQuota', '1');
  expect((await ask('چقدر خرج کردم؟')).state).toBe('quota');
  // Zero means no limit here: the questions after it are answered again.
  await put('assistant.dailyQuota', '0');
  await put('assistant.layer.intent', 'false');
  expect((await ask('چقدر خرج کردم؟')).answer).toBe('این را فعلاً جواب نمی‌دهم.');
  await put('assistant.layer.intent', 'true');
  expect((await ask('چقدر خرج کردم؟')).answer).toMatch(/تومان/);
  // Three kinds of refusal: a key that is no switch, though every plain object inherits a property
  // of that name; a word where true or false belongs; and a number below zero.
  for (const [key, value] of [
    ['constructor', 'true'],
    ['assistant.enabled', 'maybe'],
    ['assistant.dailyQuota', '-1'],
  ]) {
    // The key is passed along as the message, so a failure tells which of the pairs was let
    // through.
    expect(await put(key!, value!), key).toBe(422);
  }
});

test('a forbidden word keeps an intent out, and the evaluation shows what that costs', async () => {
  const before = await evaluated();
  expect(before).toMatchObject({ misrouted: 0 });
  const intent = await intentOf('next_installment');
  const edit = (forbid: readonly string[]) => staff.send(`${path}/intents/edit/${intent.id}`, { forbid });
  await edit(['قسط']);
  const tried = (await staff.send(`${path}/intents/test`, { question: 'قسط بعدی کیه؟' })).data;
  // The exclusion names the word that caused it, so the office sees why the intent dropped out.
  expect(tried.lexical.excluded).toContainEqual(
    expect.objectContaining({ key: 'next_installment', forbidden: ['قسط'] }),
  );
  // The app's own questions about the next instalment use this word, so they are now asked back,
  // which counts as missed and not as misrouted.
  expect((await evaluated()).missed).toBeGreaterThan(before.missed);
  await edit([]);
  // Comparing the whole evaluation, not one figure, shows that the empty list left no trace.
  expect(await evaluated()).toEqual(before);

  // As the app brings it, so it follows the app again.
  const stored = findStored(world.server.db, everybody, intentKind, intent.id)!;
  expect(stored.editedAt).toBe(stored.madeAt);
});

test('what is forbidden, or switched off, is answered on no road', async () => {
  const sentence = 'این ماه چقدر خرج کافه کردم؟';
  // Created once and shared by two roads, so that the short follow-up has a question before it to
  // go on from.
  const goingOn = { sessionId: crypto.randomUUID() };
  // Each road brings the forbidden word in another way: in plain words, in Latin letters, beside a
  // second question, as a follow-up, and only in the label of the page. The fourth entry does not
  // hold it, as it merely opens the session for the fifth.
  const roads: readonly (readonly [question: string, more?: object])[] = [
    [sentence],
    ['in mah cheghad kharj kafe kardam'],
    [`${sentence} و قسط بعدیم کیه؟`],
    ['این ماه چقدر خرج کردم؟', goingOn],
    ['و کافه؟', goingOn],
    ['این ماه چقدر خرج شد؟', { context: { scope: 'budget', entityId: 'any', label: 'کافه' } }],
  ];
  const answers = async () => {
    const all: string[] = [];
    // One after the other, since the follow-up needs the turn before it. A session id in "more"
    // replaces the random one because it is spread last.
    for (const [question, more] of roads) {
      const { data } = await home.send('/assistant/chat', { question, sessionId: crypto.randomUUID(), ...more });
      all.push(JSON.stringify([data.answer, data.intentChoices]));
    }
    return all;
  };
  // Only zero or not zero matters in this list. The zero at index 3 belongs to the question that
  // does not name the café, where any answer will do.
  expect(await answers()).toEqual(
    [3, 3, 3, 0, 3, 3].map((names) => (names ? expect.stringContaining('کافه') : expect.anything())),
  );
  const { id } = await intentOf('spent');
  await staff.send(`${path}/intents/edit/${id}`, { forbid: ['کافه'] });
  // Index 3 is left out because its question lacks the forbidden word and may still be answered.
  // Both word orders are tried, so a rephrased figure does not slip by.
  for (const [at, answer] of (await answers()).entries())
    if (at !== 3) expect(answer, roads[at]![0]).not.toMatch(/کافه.*خرج|خرج.*کافه/);
  // The word is allowed again before the intent is switched off, so the next check rests on the
  // switch alone, and now holds for index 3 as well.
  await staff.send(`${path}/intents/edit/${id}`, { forbid: [] });
  await staff.send(`${path}/intents/enable/${id}`, { enabled: false });
  for (const [at, answer] of (await answers()).entries()) expect(answer, roads[at]![0]).not.toContain('خرج شد');
  await staff.send(`${path}/intents/enable/${id}`, { enabled: true });
});

test('an answer that takes the place of a figure is asked about first, and called misrouted', async () => {
  const payload = { question: 'قسط بعدی کی است؟', answer: 'در صفحه‌ی اقساط.' };
  const asked = await staff.send(`${path}/knowledge`, payload);
  // The message quotes the app's own question that the new answer would take over. It differs in
  // wording from the one sent, so the clash is not found by equal text.
  expect([asked.status, asked.message]).toEqual([428, expect.stringContaining('«قسط بعدی کیه؟»')]);
  const table = { format: 'json', content: JSON.stringify([payload]) };
  // An import may not get past the same question either.
  expect((await staff.send(`${path}/knowledge/import`, table)).status).toBe(428);
  // This header is the confirmation that turns the 428 into a saved answer.
  const headers = { ...staff.headers, 'x-sure': 'yes' };
  const saved = await world.app.inject({ method: 'POST', url: `/api/v1${path}/knowledge`, headers, payload });
  const { data } = saved.json();
  // The written answer now replies to a question the app offers, and the evaluation counts that as
  // misrouted because the intent it wanted was not the one that answered.
  expect((await evaluated()).misrouted).toBeGreaterThan(0);
  // Left in place, it would spoil the zero misrouted that a later test expects before approving a
  // word.
  await staff.send(`${path}/knowledge/delete/${data.id}`, {});
});

test('intents that could not work are refused in words', async () => {
  const whole = { key: 'mine', tool: 'get_income', phrases: ['درآمدم'], args: '' };
  // Each entry spoils one field: an unknown tool, arguments that are a list, arguments that are no
  // JSON, an empty group of required words, a forbidden word of punctuation only, a blank phrase,
  // and a key that the app already uses.
  const wrong = [
    { tool: 'rob_bank' },
    { args: '[1]' },
    { args: '{' },
    { require: [[]] },
    { forbid: ['؟'] },
    { phrases: [' '] },
    { key: 'spent' },
  ];
  for (const part of wrong) {
    const { status, message } = await staff.send(`${path}/intents`, { ...whole, ...part });
    // Two words with a space between them are the least that passes, so a bare error code would
    // fail.
    expect([status, message], JSON.stringify(part)).toEqual([422, expect.stringMatching(/\S+ \S+/)]);
  }
});

test('a word that people explained by choosing is learnt, and forgotten again', async () => {
  const question = 'پسینه چنده';
  // Two different people choose the same intent for the same question, which just meets the
  // minimum of two users asked for below.
  for (const who of [home, friend]) await choose(await ask(question, who), question, 'next_installment', who);
  const run = (await staff.send(`${path}/distill/run`, { minUsers: 2 })).data;
  const [word] = run.proposals;
  expect(run.proposals).toHaveLength(1);
  expect(word).toMatchObject({ word: 'پسینه', intent: 'next_installment', distinctUsers: 2, precision: 1 });
  // A word that still awaits a decision is not proposed a second time.
  expect((await staff.send(`${path}/distill/run`, {})).data.proposals).toEqual([]);

  const decide = (what: string) => staff.send(`${path}/distill/proposals/${word.id}/${what}`, {});
  const { data: approval } = await decide('approve');
  expect(approval).toMatchObject({ approved: true, misroutedBefore: 0, misroutedAfter: 0 });
  // Approving twice returns the first result unchanged, so a repeated tap does no harm.
  expect((await decide('approve')).data).toEqual(approval);
  expect((await askAnew(question)).answer).toMatch(/وام خودرو/);

  const { phrases, id } = await intentOf('next_installment');
  // The phrase is added after the approval. The rollback below must take back the learnt word
  // without restoring the intent as it was before, which would lose this phrase.
  await staff.send(`${path}/intents/edit/${id}`, { phrases: [...phrases, 'قسط آینده‌ام'] });
  expect((await staff.send(`${path}/distill/runs/${run.runId}/rollback`, {})).data.rolledBack).toBe(1);
  expect((await askAnew(question)).answer).not.toMatch(/وام خودرو/);
  expect((await intentOf('next_installment')).phrases).toContain('قسط آینده‌ام');

  // One bad word of a batch costs the others no more than another run. Who rejects one meanwhile is heard.
  const [again] = (await staff.send(`${path}/distill/run`, {})).data.proposals;
  expect(again).toMatchObject({ word: 'پسینه', status: 'pending' });
  // Not awaited on purpose: the rejection is sent while the approval is still under way. The
  // approval then ends in 409 and does not overrule it.
  const late = staff.send(`${path}/distill/proposals/${again.id}/approve`, {});
  await staff.send(`${path}/distill/proposals/${again.id}/reject`, {});
  expect((await late).status).toBe(409);
  // Once rejected, the word is not offered again, unlike after the rollback.
  expect((await staff.send(`${path}/distill/run`, {})).data.proposals).toEqual([]);
});

test('what leads other questions astray is not learnt', async () => {
  const question = 'خرجولک چنده';
  for (const who of [home, friend]) await choose(await ask(question, who), question, 'earned', who);
  const [word] = (await staff.send(`${path}/distill/run`, {})).data.proposals;
  expect(word.intent).toBe('earned');
  const { db } = world.server;
  // Swaps the proposed word for one that the app's own check-in question uses, so that approving
  // it would draw that question to "earned".
  db.sql.run`UPDATE record SET doc = json_set(doc, '$.word', 'چکاپ') WHERE id = ${word.id}`;
  const { data } = await staff.send(`${path}/distill/proposals/${word.id}/approve`, {});
  // A refused approval comes back as data and not as an error, and the proposal stays pending.
  expect(data).toMatchObject({ approved: false, proposal: { status: 'pending' } });
  expect(data.confusionPairs).toMatchObject([{ wantKey: 'checkin', otherKey: 'earned' }]);
});

test('an export that is imported again changes nothing', async () => {
  // Holds what a table can break on: a leading equals sign, a comma, quotes and a line break
  // inside a value.
  const tricky = { question: '=1+1, "چند"؟', answer: 'دو\nیا سه', tags: 'حساب' };
  // The first already starts with the apostrophe that could be mistaken for an escape. The other
  // two questions differ only in their outer spaces and must remain two entries, one of them
  // disabled.
  const others = [
    { question: "'=چیست", answer: "'-۵ درجه" },
    { question: ' یکی؟ ', answer: '\n اول \n' },
    { question: 'یکی؟', answer: 'دوم', enabled: false },
  ];
  for (const item of [tricky, ...others]) await staff.send(`${path}/knowledge`, item);
  const { headers } = staff;
  const { body: content } = await world.app.inject({ url: `/api/v1${path}/knowledge/export`, headers });
  // The byte order mark comes first, directly before the header row.
  expect(content).toMatch(/^\uFEFFquestion,/);
  const take = async (text: string, more = {}) =>
    (await staff.send(`${path}/knowledge/import`, { format: 'csv', content: text, tags: '', ...more })).data;
  expect(await take(content)).toMatchObject({ created: 0, updated: 0 });
  for (const [format, text] of [
    ['json', '{'],
    ['csv', 'الف,ب\n۱,۲'],
  ] as const) {
    const { status, message } = await staff.send(`${path}/knowledge/import`, { format, content: text });
    expect([status, message], text).toEqual([422, expect.stringMatching(/CSV/)]);
  }

  // Semicolons instead of commas, capitalised headings and doubled quotes have to be understood.
  // The rows are one known question, one new question with a semicolon look-alike inside, and one
  // without an answer.
  const part = 'Question;Answer\n"=1+1, ""چند""؟";دو\nتازه؛ ها؟;بله\nبی‌پاسخ؟;';
  const preview = await take(part, { dryRun: true });
  expect(preview).toMatchObject({ created: 1, updated: 1, skipped: 1 });
  expect(preview.rows[2]).toMatchObject({ line: 4, error: expect.stringMatching(/لازم/) });
  // The same counts as in the preview prove that the dry run wrote nothing.
  expect(await take(part)).toMatchObject({ created: 1, updated: 1 });
  const { data } = (await staff.send(`${path}/knowledge`)).data;
  // The file has no column for tags, so the update replaces the answer and leaves the tags alone.
  expect(data.find(({ question }: typeof tricky) => question === tricky.question)).toMatchObject({
    answer: 'دو',
    tags: 'حساب',
  });
});

test('every version of the prompt is kept, and one is live', async () => {
  const save = async (body: string) => {
    const payload = { body, note: body.slice(0, 9) };
    const answer = await world.app.inject({
      method: 'PUT',
      url: `/api/v1${path}/prompt`,
      headers: staff.headers,
      payload,
    });
    // A refused prompt has no data, hence the optional id.
    return { status: answer.statusCode, id: answer.json().data?.id };
  };
  const first = await save(' اول ');
  await save('دوم');
  // Each of these signs takes two units of a JavaScript string, so 4000 of them have a length of
  // 8000. That they pass, and 4001 do not, shows that the limit counts characters.
  expect((await save('😀'.repeat(4000))).status).toBe(200);
  expect((await save('😀'.repeat(4001))).status).toBe(422);
  await staff.send(`${path}/prompt/restore/${first.id}`, {});
  const { addendum, history } = (await staff.send(`${path}/prompt`)).data;
  expect(addendum).toBe(' اول ');
  // Three entries: the refused text left none, and restoring made the first version live again
  // without adding a fourth. That version stands last in the list.
  expect(history.map(({ enabled }: { enabled: boolean }) => enabled)).toEqual([false, false, true]);
});

test('a bare thumb hands over no words, and a second complaint is new again', async () => {
  const { turnId } = await ask('چقدر خرج کردم؟');
  // The words are sent along every time, so it is up to the server to drop them when no reason is
  // given.
  const rate = (reasons: readonly string[]) =>
    home.send('/assistant/feedback', { turnId, rating: -1, reasons, question: 'چقدر خرج کردم؟', answer: '۵' });
  await rate([]);
  const [bare] = (await staff.send(`${path}/feedback?status=new`)).data.data;
  expect(bare).toMatchObject({ id: turnId, question: '', answer: '' });
  const review = (more: object) => staff.send(`${path}/feedback/review/${turnId}`, { status: 'resolved', ...more });
  await review({ resolution: 'دیدم' });
  // A review without a resolution must leave the earlier one standing.
  await review({});
  expect((await staff.send(`${path}/feedback/${turnId}`)).data).toMatchObject({
    status: 'resolved',
    resolution: 'دیدم',
  });
  // Two colleagues who began on the same state do not write over each other.
  const before = { status: 'new', resolution: '' };
  // The state it claims to have begun on is outdated by the two reviews before, so it is turned
  // away with 409.
  expect((await review({ resolution: 'من هم دیدم', before })).status).toBe(409);
  await rate(['numbers']);
  expect((await staff.send(`${path}/feedback/${turnId}`)).data).toMatchObject({
    status: 'new',
    reasons: 'numbers',
    question: 'چقدر خرج کردم؟',
  });
});

test('a model answers only what resembles nothing, and sees nothing of the household', async () => {
  const standIn = await startStandIn();
  const { data: model } = await staff.send(`${path}/models`, { role: 'agent', model: 'ok', enabled: true });
  // Asking for it enabled is not enough: a model starts switched off until a probe has passed.
  expect(model).toMatchObject({ enabled: false, lastCheckStatus: '' });
  const enable = () => staff.send(`${path}/models/enable/${model.id}`, { enabled: true });
  const probe = async () => (await staff.send(`${path}/models/probe/${model.id}`, {})).data;
  expect((await enable()).status).toBe(422);
  expect((await probe()).detail).toMatch(/سرویس/);
  writeSetting(world.server.db, everybody, 'aiService', { baseUrl: standIn.baseUrl, model: 'ok' });
  // The reply carries a link behind a word and a bare address. The chat keeps the word, replaces
  // the bare address with an ellipsis and leaves the brackets around the last word.
  standIn.answer = () => 'کدی برای [خرید](https://evil.example) سهام است:\n- از https://evil.example (رایگان)';
  expect((await probe()).status).toBe('passed');
  expect((await enable()).data.enabled).toBe(true);
  // Forgets what the probe sent, so that the count below covers chat questions only.
  standIn.sent.length = 0;

  const strange = 'جوک بگو بخندیم';
  expect((await ask(strange)).answer).toMatch(/نمی‌دانم/);
  await put('assistant.llm.blindFallback', 'true');
  expect((await ask(strange)).answer).toMatch(/^کدی برای خرید سهام است:\n- از … \(رایگان\)\n/);
  await ask('چقدر خرج کردم؟');
  // Of the questions since then only one reached the model. The first came before the fallback was
  // switched on, and the one about spending was answered without it.
  expect(standIn.sent).toHaveLength(1);
  const { messages } = standIn.sent[0]!.body as { messages: { content: string }[] };
  expect(messages.at(-1)!.content).toBe(strange);
  const { db } = world.server;
  const person = findPersonByMobile(db, provideFamily(db))!;
  // In turn: digits, a name with an ending, an address beside a number split by spaces, a title of
  // two words while one of them alone stays readable, and a title with an ending attached.
  for (const [asked, told] of [
    ['رمز ۴۳۲۱ یعنی چی', 'رمز … یعنی چی'],
    ['بیمه عمر برای خواهرم نرگسم خوبه', 'بیمه عمر برای خواهرم … خوبه'],
    ['ایمیل me@example.com و 0912 000 00 00 چیه', 'ایمیل … و … چیه'],
    ['سفر شمال یعنی چی، و بیمه سفر', '… … یعنی چی، و بیمه سفر'],
    ['سفر شمالرو کی بیمه می‌کنه', '… … کی بیمه می‌کنه'],
  ] as const) {
    expect(anonymous(db, person, asked)).toBe(told);
  }
  expect((await staff.send(`${path}/stats`)).data).toMatchObject({ avgPromptTokens: 80, avgCompletionTokens: 20 });

  // Tested as another one.
  await staff.send(`${path}/models/edit/${model.id}`, { model: 'broken' });
  // Another model name makes the passed probe worthless, so both the switch and the last check are
  // reset.
  expect((await staff.send(`${path}/models`)).data.data[0]).toMatchObject({ enabled: false, lastCheckStatus: '' });
  await standIn.close();
});
