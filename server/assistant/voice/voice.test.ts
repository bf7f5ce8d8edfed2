/*
 * Follows an answer from its text to its sound: spokenParts splits it by script, inPieces cuts the
 * parts to a bounded length, and Speaker reads the pieces through a child process. The tests of
 * splitting and cutting call plain functions. The others need a started server or a running
 * speaker, hence their longer time limits and the closing or stopping at their end.
 */
import { expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';
import { Speaker } from './speaker.ts';
import { inPieces, spokenParts } from './spoken-parts.ts';

test('an answer is read without its marks, with whole numbers, and each script by its own voice', () => {
  const said = (text: string, language: 'fa' | 'en' | 'ar') =>
    spokenParts(text, language).map((part) => `${part.language}: ${part.text}`);
  expect(said('این ماه **۴۲٬۱۹۷٬۵۰۰ تومان** خرج کردی.\n- کافه: ۱٫۵ میلیون', 'fa')).toEqual([
    'fa: این ماه 42197500 تومان خرج کردی. کافه: 1.5 میلیون.',
  ]);
  expect(said('You spent 2,500 Toman on “کافه” today.', 'en')).toEqual([
    'en: You spent 2500 Toman on',
    'fa: کافه',
    'en: today.',
  ]);
  // The letter پ marks the quoted word as Persian although the app speaks Arabic. Its closing
  // quote becomes a space, and the full stop, having no letter, stays with the run before it.
  expect(said('أنفقت 50 على «پوشاک».', 'ar')).toEqual(['ar: أنفقت 50 على', 'fa: پوشاک .']);
  // What is hidden stays unsaid.
  expect(said('موجودی ••••• تومان است', 'fa')).toEqual(['fa: موجودی تومان است.']);
});

test('the server gives the speech of a text, and refuses what has none', async () => {
  const { app, device } = await startServer();
  const { send, headers } = await device('09121110001', 'fa');
  const { voice } = (await send('/assistant/status')).data;
  expect(voice).toMatchObject({ enabled: true, speak: true, voices: [{ label: 'صدای زن' }, {}] });
  const speak = (text: string) =>
    app.inject({
      method: 'POST',
      url: '/api/v1/assistant/voice/speak',
      headers,
      payload: { text, voice: voice.voices[1].id },
    });
  const spoken = await speak('سلام، ۵۰ هزار تومان مانده است.');
  expect(spoken.headers['content-type']).toBe('audio/mpeg');
  // An MP3 begins with eleven set bits.
  expect([...spoken.rawPayload.subarray(0, 2)].map((byte) => byte & 0xe0)).toEqual([0xe0, 0xe0]);
  expect(spoken.rawPayload.length).toBeGreaterThan(5000);
  // Without the bullets no letter or digit remains, so there is no part to read.
  expect((await speak(' •• ')).statusCode).toBe(422);
  await app.close();
}, 30_000);

test('a long text is read in pieces that end with a sentence or a word, and nothing of it is lost', () => {
  const sentence = 'در این ماه بیشتر از ماه پیش خرج کردی.';
  // One case for each way to cut: a sentence end, 455 characters with only word ends, and 600
  // letters without a break, which are cut into 250, 250 and 100.
  const long = [sentence, `${'کلمه '.repeat(90)}پایان`, 'ا'.repeat(600)].join(' ');
  const pieces = inPieces([
    { language: 'fa', text: long },
    { language: 'en', text: 'The end' },
  ]);
  expect(pieces.flat().at(-1)).toEqual({ language: 'en', text: 'The end' });
  const letters = (text: string) => text.replace(/\s/g, '');
  expect(
    letters(
      pieces
        .flat()
        .map(({ text }) => text)
        .join(''),
    ),
  ).toBe(letters(`${long}The end`));
  for (const piece of pieces) expect(piece.reduce((sum, { text }) => sum + text.length, 0)).toBeLessThanOrEqual(250);
  expect(pieces[0]![0]!.text).toBe(sentence);
});

test('whoever has many long texts read keeps nobody waiting, and the end of the program fails only what it was reading', async () => {
  const speaker = new Speaker();
  const { signal } = new AbortController();
  const wish = (text: string) => ({ pieces: inPieces([{ language: 'fa', text }]), voice: 'f2', signal });
  // Thirty sentences make five pieces of six, 227 characters each, so others get a turn in
  // between.
  const long = wish('در این ماه بیشتر از ماه پیش خرج کردی. '.repeat(30));
  const ended: string[] = [];
  const note = (who: string) => [() => ended.push(who), () => ended.push(`${who} failed`)] as const;
  // Both texts have the same person, so the second waits for the whole first one.
  const texts = [1, 2].map(() => speaker.speak('greedy', long).then(...note('greedy')));
  await speaker.speak('other', wish('سلام')).then(...note('other'));
  expect(ended).toEqual(['other']);
  // The first text is at a later piece by now and fails with it. The second then starts a new
  // program.
  speaker.stop();
  await texts[0];
  expect(ended).toEqual(['other', 'greedy failed']);
  await Promise.all(texts);
  expect(ended).toEqual(['other', 'greedy failed', 'greedy']);
  speaker.stop();
}, 60_000);
