// Categories: guesses about them, and about what belongs under which.
import { docOf, textOf } from '#core/model/json.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import type { Routes } from '#server/api/server.ts';
import { filingOf, suggestionsFor } from './filing.ts';

/**
 * Neither pattern has word boundaries, so a hit inside a longer word counts as well.
 */
const needs =
  /نان|خوراک|سوپر|میوه|سبزی|گوشت|مرغ|لبنیات|برنج|اجاره|خانه|شارژ|قبض|برق|آب|گاز|تلفن|اینترنت|موبایل|بنزین|سوخت|تاکسی|مترو|اتوبوس|پزشک|دکتر|دارو|درمان|دندان|بیمه|مدرسه|دانشگاه|آموزش|قسط|وام|مالیات|تعمیر|پوشک|بهداشت/;
const wants =
  /رستوران|کافه|فست|بیرون|تفریح|سفر|سینما|کنسرت|بازی|سرگرمی|هدیه|کادو|مهمانی|آرایش|طلا|جواهر|اشتراک|دخانیات|سیگار|قلیان|دکور|گل|عطر/;

/** By its name; undefined where that does not tell. */
export function guessedNeed(called: string): boolean | undefined {
  const name = normalizeForSearch(called);
  // wants is asked first, so a name that hits both lists gives false: a restaurant at home is no
  // need. A name that hits neither gives undefined, not false.
  return wants.test(name) ? false : needs.test(name) ? true : undefined;
}

/**
 * A guess about need looks at nothing but the name; the other two routes read what this person has
 * filed before.
 */
export const categoryRoutes: Routes = (app, { db }) => {
  app.get('/transaction-category/need-guess', ({ query }) => ({
    data: { isNeed: guessedNeed(textOf(docOf(query).name)) },
  }));

  app.post('/transaction/suggest-category', ({ person, body }) => {
    const { description, type } = docOf(body);
    const filing = filingOf(db, person.id, 365);
    // An undefined categoryId would vanish from the JSON, so no suggestion is sent as null.
    return { data: { categoryId: filing.homeOf(textOf(type), textOf(description)) ?? null } };
  });

  app.post('/transaction-category/watch', ({ person }) => ({
    data: { suggestions: suggestionsFor(filingOf(db, person.id, 180)) },
  }));
};
