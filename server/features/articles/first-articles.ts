// What the blog begins with: a few short articles about money.
import { dayMs } from '#core/model/day-number.ts';
import type { Article } from '#core/model/records/article.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listStored, writeRecord } from '#server/store/records.ts';
import { articleKind, setArticle } from './articles.ts';
import { composeCover } from './pictures/cover.ts';
import { setCover } from './pictures/files.ts';
import { buildSite } from './site/build.ts';

/**
 * Fills an empty blog with three published articles, each with a cover, and builds the site from
 * them. Each entry of the list is stored as a record, completed by setArticle and given its cover;
 * the build follows when all are in place. If there is an article already, nothing happens.
 */
interface First extends Pick<Article, 'id' | 'title' | 'summary' | 'tags'> {
  /**
   * Stored as typedSlug, which gives a Persian title an address in Latin letters.
   */
  readonly slug: string;
  /**
   * Counted back from the day of the first run, so the articles look recent whenever that is.
   */
  readonly daysAgo: number;
  /**
   * Joined with an empty line between them, which makes each a paragraph of its own.
   */
  readonly paragraphs: readonly string[];
}

/**
 * The ids are fixed and also serve as seed for the covers.
 */
const articles: readonly First[] = [
  {
    id: 'a-groceries',
    slug: 'kharid-ba-fehrest',
    daysAgo: 1,
    title: 'خرید با فهرست، کمتر از همیشه',
    summary: 'یک فهرستِ کوتاه پیش از رفتن به فروشگاه، ماهی چند خرید بی‌برنامه را کم می‌کند.',
    tags: ['سوپرمارکت', 'میوه و سبزی'],
    paragraphs: [
      'بیشترِ خریدهای اضافه جلوی قفسه تصمیم گرفته می‌شوند. کافی است پیش از رفتن، چیزهایی را که واقعاً تمام شده‌اند بنویسی.',
      'هفته‌ای یک بار خرید کن، نه هر روز. هر سر زدن به فروشگاه چند قلمِ تازه با خودش می‌آورد.',
      'آخر ماه به دسته‌ی سوپرمارکت نگاه کن و فهرستِ ماه بعد را از روی همان بنویس.',
    ],
  },
  {
    id: 'a-cushion',
    slug: 'sandogh-ezterari',
    daysAgo: 4,
    title: 'صندوقِ روزِ مبادا را از کجا شروع کنیم؟',
    summary: 'لازم نیست یک‌باره پر شود؛ اولین هدف، خرجِ ضروریِ یک ماه است.',
    tags: ['پس‌انداز'],
    paragraphs: [
      'خرجِ ضروریِ یک ماه را حساب کن: خانه، خوراک، دارو، رفت‌وآمد و قسط. این اولین هدفِ صندوق است.',
      'روزی که درآمد می‌رسد، پیش از هر خرجی سهمِ صندوق را جدا کن. مبلغِ کمِ همیشگی از مبلغِ زیادِ گاه‌به‌گاه بهتر است.',
      'این پول را جایی نگه دار که زود در دسترس باشد، ولی جلوی چشم نباشد.',
    ],
  },
  {
    id: 'a-eating-out',
    slug: 'ghazaye-biroon',
    daysAgo: 9,
    title: 'غذای بیرون بدون عذابِ وجدان',
    summary: 'سقفِ ماهانه‌ای که خودت گذاشته‌ای، خیالت را از شامِ آخر هفته راحت می‌کند.',
    tags: ['رستوران', 'کافه'],
    paragraphs: [
      'لازم نیست بیرون رفتن را کنار بگذاری. میانگینِ سه ماهِ گذشته را ببین و همان را سقف کن.',
      'وقتی سقف مشخص است، هر بار لازم نیست از نو تصمیم بگیری: تا سقف جا دارد، نوشِ جان.',
      'اگر ماهی از سقف گذشت، ماه بعد یک بار کمتر کافی است.',
    ],
  },
];

/** Once: what the office makes of them afterwards stays. Runs inside a transaction. */
export function provideFirstArticles(db: Database) {
  // A single stored article is enough to leave everything alone, so edits by the office are not
  // overwritten.
  if (listStored(db, everybody, articleKind).length > 0) return;
  for (const { id, slug, daysAgo, paragraphs, ...article } of articles) {
    // With daysAgo 4 this is the present moment less four days in milliseconds.
    const publishedAt = new Date(Date.now() - daysAgo * dayMs).toISOString();
    const doc = { ...article, typedSlug: slug, content: paragraphs.join('\n\n'), status: 'published', publishedAt };
    writeRecord(db, everybody, articleKind, id, { doc, derived: true });
    // Changes nothing by itself, but works out slug, reading time and the time of the update. The
    // record has to be written first, because setArticle throws for an unknown id.
    setArticle(db, id, {});
    // All three are empty: the cover gets no words.
    const words = { headline: '', highlight: '', subtitle: '' };
    setCover(db, id, 'cover.svg', composeCover({ layout: 'side', seed: id, ...words }));
  }
  // Once, after the loop, so that the build finds all articles with their covers.
  buildSite(db);
}
