// The blog: a few short articles about money, their covers, and the pages on which they are read.
import { docOf, textOf } from '#core/model/json.ts';
import type { Routes } from '#server/api/server.ts';
import { notFound } from '#server/http/refusal.ts';

interface Article {
  readonly id: string;
  readonly slug: string;
  /** Before the server was started, so that there is always something new to read. */
  readonly daysAgo: number;
  readonly title: string;
  readonly summary: string;
  /** Names of categories that it is about. */
  readonly tags: readonly string[];
  readonly readingMinutes: number;
  readonly colors: readonly [string, string];
  readonly paragraphs: readonly string[];
}

const articles: readonly Article[] = [
  {
    id: 'a-groceries',
    slug: 'kharid-ba-fehrest',
    daysAgo: 1,
    readingMinutes: 2,
    colors: ['#2f6f5e', '#9cc9a5'],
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
    readingMinutes: 3,
    colors: ['#3d4f8a', '#a9b8e8'],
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
    readingMinutes: 2,
    colors: ['#8a4b2f', '#f0c08a'],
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

const day = 86_400_000;

const coverOf = ({ colors: [deep, light] }: Article) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 600"><rect width="800" height="600" fill="${deep}"/><circle cx="620" cy="170" r="210" fill="${light}" opacity=".35"/><circle cx="190" cy="470" r="260" fill="${light}" opacity=".22"/><path d="M250 200h300a24 24 0 0 1 24 24v212a24 24 0 0 1-24 24H250a24 24 0 0 1-24-24V224a24 24 0 0 1 24-24z" fill="#fff" opacity=".9"/><path d="M274 262h252M274 312h252M274 362h168" stroke="${deep}" stroke-width="16" stroke-linecap="round"/></svg>`;

const pageOf = ({ title, summary, paragraphs, colors: [deep] }: Article) =>
  `<!doctype html><html lang="fa" dir="rtl"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title><style>body{max-width:38rem;margin:0 auto;padding:2rem 1.25rem;font:1.05rem/2 system-ui;color:#1d2433}h1{color:${deep};line-height:1.5}p:first-of-type{font-weight:600}</style><h1>${title}</h1><p>${summary}</p>${paragraphs.map((text) => `<p>${text}</p>`).join('')}</html>`;

const find = (member: 'id' | 'slug', params: unknown): Article => {
  const name = textOf(docOf(params)[member]);
  const article = articles.find((held) => held[member] === name);
  if (!article) throw notFound;
  return article;
};

export const articleRoutes: Routes = (app) => {
  const started = Date.now();
  app.get('/article', () => ({
    data: articles.map(({ id, slug, title, summary, tags, readingMinutes, daysAgo }) => ({
      id,
      slug,
      title,
      summary,
      tags,
      readingMinutes,
      hasCover: true,
      publishedAt: new Date(started - daysAgo * day).toISOString(),
    })),
  }));
  // For everybody: the tag of a picture brings no token.
  app.get('/article/cover/:id', ({ params }, reply) =>
    reply
      .header('cache-control', 'public, max-age=86400')
      .type('image/svg+xml')
      .send(coverOf(find('id', params))),
  );
};

/** Outside the API, as any page of the web. */
export const blogRoutes: Routes = (app) => {
  app.get('/blog/:slug', ({ params }, reply) =>
    reply.type('text/html; charset=utf-8').send(pageOf(find('slug', params))),
  );
};
