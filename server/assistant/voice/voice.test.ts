import { expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';
import { spokenParts } from './spoken-parts.ts';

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
  expect((await speak(' •• ')).statusCode).toBe(422);
  await app.close();
}, 30_000);
