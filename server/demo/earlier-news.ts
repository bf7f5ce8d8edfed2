// What the family was told before the demo began. It is read in the language of the app, as all news is.
import { type AppLanguage, appLanguages, type Texts, textsIn } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { type News, notificationOf } from '#server/api/notifications.ts';

export function earlierNews(at: Date, newsIn: (t: Texts, language: AppLanguage) => News): Doc {
  const written = appLanguages.map((language) => {
    const { title, message } = newsIn(textsIn[language], language);
    return [language, { title, message }] as const;
  });
  return { ...notificationOf(newsIn(textsIn.fa, 'fa'), at), wordings: Object.fromEntries(written) };
}
