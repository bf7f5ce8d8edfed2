// The desk of the demo's article writer: keywords, rules, links and models, and one article that waits for its pictures.
import { slugify } from '#core/model/articles.ts';
import type { RecordType } from '#core/model/record.ts';
import { Article } from '#core/model/records/article.ts';
import { ArticleImageModel } from '#core/model/records/article-image-model.ts';
import { ArticlePicture } from '#core/model/records/article-picture.ts';
import { ArticleKeyword, ArticleLink, ArticleSkill } from '#core/model/records/article-writing.ts';
import { setArticle } from '#server/features/articles/articles.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody, findStored, listStored, writeRecord } from '#server/store/records.ts';

/** Searches a month, how hard it is to be found, and how important it is. */
type Row = readonly [keyword: string, volume: number | null, kd: number | null, tier: number];

/**
 * The keys become the `cluster` of the keywords below them. Null marks a keyword without figures,
 * and it is passed on as null, not as 0.
 */
const keywords: Readonly<Record<string, readonly Row[]>> = {
  budgeting: [
    ['چگونه بودجه‌ی خانواده بنویسیم؟', 1200, 35, 1],
    ['بودجه‌بندی ماهانه', 2400, 42, 1],
    ['قانون ۵۰ ۳۰ ۲۰ چیست؟', 880, 28, 2],
    ['سقف خرج روزانه', 260, 18, 3],
    ['بودجه برای زوج‌ها', 390, 22, 3],
  ],
  saving: [
    ['چطور هر ماه پس‌انداز کنیم؟', 1900, 38, 1],
    ['صندوق روز مبادا', 720, 25, 2],
    ['پس‌انداز با حقوق کم', 1300, 33, 2],
    ['چالش پس‌انداز ۵۲ هفته', 480, 20, 4],
    ['پس‌انداز برای بچه‌ها', 310, 24, 4],
  ],
  'expense-management': [
    ['کاهش هزینه‌های خانه', 1600, 40, 1],
    ['خرج‌های پنهان ماه', 210, 15, 3],
    ['دسته‌بندی هزینه‌ها', 590, 21, 2],
    ['خرید با فهرست', 170, 12, 5],
    ['هزینه‌ی ماهانه‌ی خودرو', 940, 36, 3],
  ],
  loans: [
    ['وام یا پس‌انداز؛ کدام بهتر است؟', 640, 30, 2],
    ['محاسبه‌ی قسط وام', 8100, 61, 1],
    ['تسویه‌ی زودتر وام', 450, 27, 3],
    ['چند قسط هم‌زمان', 190, 16, 4],
    ['وام ازدواج چگونه پرداخت می‌شود؟', 5400, 55, 3],
  ],
  dong: [
    ['دنگ سفر را چطور حساب کنیم؟', 320, 14, 2],
    ['تقسیم هزینه‌ی هم‌خانه‌ها', 280, 17, 2],
    ['حساب مشترک دوستان', null, null, 4],
    ['دنگ رستوران', 150, 11, 5],
    ['تقسیم قبض‌ها در ساختمان', 410, 23, 3],
  ],
  reports: [
    ['گزارش مالی ماهانه چیست؟', 230, 19, 3],
    ['نمودار خرج و درآمد', 200, 18, 4],
    ['مقایسه‌ی خرج دو ماه', null, null, 4],
    ['میانگین خرج خانواده', 700, 34, 3],
    ['پایان سال مالی خانواده', 130, 13, 5],
  ],
};

/**
 * Goes by the last character alone, Persian or Latin question mark. A question written without the
 * mark, or with a space after it, does not count.
 */
const isAQuestion = (keyword: string) => /[؟?]$/.test(keyword);

/**
 * One of them is the default. The lines of a multi-line content start at the margin because an
 * indent would become part of the text.
 */
const skills = [
  {
    title: 'مقاله‌ی راهنما',
    description: 'گام‌به‌گام، برای کسی که تازه شروع کرده',
    content: `با یک نفر حرف بزن («تو») و فارسی نوشتاری با نیم‌فاصله بنویس.
پاراگراف اول به سؤال عنوان جواب می‌دهد.
هر بخش یک تیتر دارد و به یک کار می‌رسد که همین امروز می‌شود کرد.
عدد و آمار فقط وقتی که از آن مطمئنی. وعده نده و نترسان.`,
    isDefault: true,
  },
  {
    title: 'پاسخ کوتاه',
    description: 'برای سؤال‌هایی که یک جواب روشن دارند',
    content: 'در سه بخش کوتاه بنویس: جواب، یک مثال با عدد، و یک اشتباه رایج. بلندتر از ۴۰۰ کلمه نشود.',
    isDefault: false,
  },
];

/**
 * The order carries meaning: the priority is counted down from the number of links, so the first
 * of these eight gets 8 and the last gets 1. Moving a line changes its priority.
 */
const links = [
  ['وبلاگ وارنو', '/blog', 'home', 'همه‌ی مقاله‌ها'],
  ['بودجه‌ها', '/app/budgets', 'feature', 'سقف ماهانه برای خرج‌ها'],
  ['گزارش‌ها', '/app/reports', 'feature', 'پول هر ماه کجا رفته و با ماه قبل چه فرقی دارد'],
  ['هدف‌ها', '/app/hadaf', 'feature', 'پس‌انداز برای یک خرید یا صندوق روز مبادا'],
  ['قسط‌ها', '/app/aghsat', 'feature', 'وام و قسط، با یادآوری'],
  ['دنگ', '/app/dong', 'feature', 'تقسیم هزینه با دوستان و هم‌خانه‌ها'],
  ['قیمت‌ها', '/app/price-board', 'price', 'قیمت طلا، ارز و سکه'],
  ['راهنمای برنامه', '/app/guide', 'guide', 'هر بخش برنامه، گام‌به‌گام'],
] as const;

/**
 * Written out instead of made from the title, so the title can change without a second draft
 * appearing. The pictures point to the article by it.
 */
const draftId = 'article-draft-with-pictures';
/**
 * The numbers in `ai-image:1` and `ai-image:2` are the slots of the pictures below; change them
 * together. The primary keyword is also one of the keywords above, under expense management.
 */
const draft = {
  title: 'پنج راه برای کم‌کردن خرج خانه',
  summary: 'از فهرست خرید تا قبض‌ها: پنج کار کوچک که هر ماه بخشی از خرج خانه را کم می‌کنند، بدون اینکه سخت بگذرد.',
  tags: ['خرج خانه', 'پس‌انداز'],
  primaryKeyword: 'کاهش هزینه‌های خانه',
  content: `بیشترِ خرج خانه عادت است، نه نیاز. کافی است چند عادت را عوض کنی.

## اول ببین کجا می‌رود

یک ماه همه‌ی خرج‌ها را ثبت کن. سه دسته‌ی بزرگ را نگاه کن و فقط با همان‌ها شروع کن.

![فهرست خرید روی میز آشپزخانه](ai-image:1)

## برای خرید فهرست ببر

پیش از رفتن به فروشگاه بنویس چه تمام شده. هفته‌ای یک بار خرید کن، نه هر روز.

## قبض‌ها را زود ببین

قبضی که از ماه قبل بیشتر است، چیزی می‌گوید: نشتی آب، وسیله‌ای که روشن مانده، یا اشتراکی که دیگر لازم نیست.

![قبض‌ها کنار یک ماشین‌حساب](ai-image:2)

در [گزارش‌ها](/app/reports) می‌بینی کدام دسته از ماه قبل بیشتر شده است.`,
};
/**
 * Slot 0 is the cover and has no place in the text. Its headline is taken from the draft's title,
 * and the highlight is a part of that title, so a new title needs a look at the highlight too.
 */
const pictures = [
  {
    slot: 0,
    purpose: 'جلد مقاله',
    prompt: 'آشپزخانه‌ای روشن با یک دفترچه‌ی خرید',
    headline: draft.title,
    highlight: 'خرج خانه',
  },
  { slot: 1, purpose: 'کنار بخش اول', alt: 'فهرست خرید روی میز آشپزخانه', prompt: 'فهرست خرید روی میز آشپزخانه' },
  { slot: 2, purpose: 'کنار بخش قبض‌ها', alt: 'قبض‌ها کنار یک ماشین‌حساب', prompt: 'چند قبض و یک ماشین‌حساب روی میز' },
];

/** Once: what the office makes of them afterwards stays. Runs inside a transaction. */
export function provideArticles(db: Database) {
  // Fills a kind only while it has no record at all: a single one, whoever made it, keeps the
  // whole list out, and rows added here later do not reach a desk that is filled. Reading and
  // writing the value through its record type gives it that type's stored form. The id in it is
  // dropped, as the record goes under one made from the kind and its place in the list, starting
  // at 0.
  const write = <T extends { readonly id: string }>(kind: string, record: RecordType<T>, values: readonly object[]) => {
    if (listStored(db, everybody, kind).length > 0) return;
    for (const [place, value] of values.entries()) {
      const { id: _, ...doc } = record.toJson(record.read({ ...value, id: '' }));
      writeRecord(db, everybody, kind, idOf(kind, `${place}`), { doc, derived: true });
    }
  };
  // The clusters are flattened into one list first, so places run on across them: the first
  // keyword on saving has place 5, after the five on budgeting.
  write(
    'article-keyword',
    ArticleKeyword,
    Object.entries(keywords).flatMap(([cluster, rows]) =>
      rows.map(([keyword, searchVolume, kd, tier]) => ({
        keyword,
        searchVolume,
        kd,
        tier,
        cluster,
        intent: 'informational',
        isQuestion: isAQuestion(keyword),
      })),
    ),
  );
  write('article-skill', ArticleSkill, skills);
  write(
    'article-link',
    ArticleLink,
    links.map(([title, url, kind, description], place) => ({
      title,
      url,
      kind,
      description,
      priority: links.length - place,
    })),
  );
  // The order is stated by hand here, because `write` uses the place for the id and for nothing
  // else.
  write('article-image-model', ArticleImageModel, [
    { model: 'picture-fast', sortOrder: 0 },
    { model: 'picture-with-text', rendersText: true, sortOrder: 1 },
  ]);
  // The draft stands for its pictures as well: both are written in one transaction, so finding the
  // draft means that the pictures were dealt with too. Nothing below runs a second time.
  if (findStored(db, everybody, 'article', draftId)) return;
  const article = Article.read({
    ...draft,
    id: draftId,
    slug: slugify(draft.title),
    aiGenerated: true,
    status: 'draft',
  });
  const { id: _, ...doc } = Article.toJson(article);
  // The pictures' `articleId` and the call that follows both use this id, so the article is stored
  // before either.
  writeRecord(db, everybody, 'article', draftId, { doc, derived: true });
  // The change is empty: the draft's fields are already as they should be from the write above.
  setArticle(db, draftId, {});
  // Goes through the same check as the lists above: if the store holds a picture of any article,
  // these three are left out.
  write(
    'article-picture',
    ArticlePicture,
    pictures.map((picture) => ({ ...picture, articleId: draftId })),
  );
}
