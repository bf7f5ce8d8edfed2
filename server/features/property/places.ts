// The places of the country that the server knows: where they are, how far they reach, and what a square metre usually
// costs there. The search, the map's pictures and the estimates all read this table.
import type { AppLanguage } from '#core/model/language.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { type Box, boxAround, distanceKm, type Point } from './ground.ts';

/**
 * Findings of equal rank in a search come out in this order except that villages follow cities as
 * a group, because the list of places is built kind by kind.
 */
export type PlaceKind = 'province' | 'city' | 'village' | 'district';

/**
 * A place is treated as a circle around its point, not as a true outline.
 */
export interface Place extends Point {
  readonly kind: PlaceKind;
  readonly name: string;
  readonly englishName: string;
  /** The province of a city, the city of a district. */
  readonly parentName: string;
  /**
   * Decides both the box sent with a search result and which points take the place's price.
   * Widening a priced place brings listings into ground that no other priced place covers.
   */
  readonly radiusKm: number;
  /** Of a square metre in a flat, in million tomans; 0 for a province. */
  readonly usualPrice: number;
}

/**
 * The position in the row gives each figure its meaning, and latitude comes before longitude.
 * Swapping the two still passes the type check but moves the place.
 */
type Row = readonly [name: string, english: string, latitude: number, longitude: number, km: number, price?: number];

/**
 * These rows carry no price, so lying within a province is not enough to have listings. A point in
 * open country, outside the circle of any city, village or district, gets no estimate.
 */
const provinces: readonly Row[] = [
  ['آذربایجان شرقی', 'East Azerbaijan', 38, 46.6, 110],
  ['آذربایجان غربی', 'West Azerbaijan', 37.5, 45.1, 130],
  ['اردبیل', 'Ardabil', 38.4, 48, 90],
  ['اصفهان', 'Isfahan', 33, 52.5, 190],
  ['البرز', 'Alborz', 35.95, 50.9, 40],
  ['ایلام', 'Ilam', 33.2, 46.8, 80],
  ['بوشهر', 'Bushehr', 28.7, 51.5, 110],
  ['تهران', 'Tehran', 35.6, 51.6, 70],
  ['چهارمحال و بختیاری', 'Chaharmahal and Bakhtiari', 32, 50.8, 70],
  ['خراسان جنوبی', 'South Khorasan', 32.9, 59, 180],
  ['خراسان رضوی', 'Razavi Khorasan', 35.6, 59, 180],
  ['خراسان شمالی', 'North Khorasan', 37.5, 57.1, 100],
  ['خوزستان', 'Khuzestan', 31.4, 49, 130],
  ['زنجان', 'Zanjan', 36.5, 48.3, 80],
  ['سمنان', 'Semnan', 35.4, 54.4, 160],
  ['سیستان و بلوچستان', 'Sistan and Baluchestan', 28, 60.8, 250],
  ['فارس', 'Fars', 29.2, 53.1, 180],
  ['قزوین', 'Qazvin', 36.1, 49.7, 70],
  ['قم', 'Qom', 34.7, 50.9, 50],
  ['کردستان', 'Kurdistan', 35.7, 46.9, 90],
  ['کرمان', 'Kerman', 29.8, 57.2, 210],
  ['کرمانشاه', 'Kermanshah', 34.4, 46.6, 90],
  ['کهگیلویه و بویراحمد', 'Kohgiluyeh and Boyer-Ahmad', 30.8, 50.9, 80],
  ['گلستان', 'Golestan', 37.3, 55.2, 80],
  ['گیلان', 'Gilan', 37.2, 49.4, 70],
  ['لرستان', 'Lorestan', 33.5, 48.5, 100],
  ['مازندران', 'Mazandaran', 36.4, 52.3, 110],
  ['مرکزی', 'Markazi', 34.5, 49.8, 90],
  ['هرمزگان', 'Hormozgan', 27.1, 56.3, 160],
  ['همدان', 'Hamadan', 34.9, 48.6, 70],
  ['یزد', 'Yazd', 32, 54.8, 160],
];

/**
 * Each key is the name of a province exactly as spelled above. It becomes the parentName of its
 * cities, and a different spelling would find no English name and be shown as written here.
 */
const cities: Readonly<Record<string, readonly Row[]>> = {
  'آذربایجان شرقی': [['تبریز', 'Tabriz', 38.075, 46.3, 11, 46]],
  'آذربایجان غربی': [['ارومیه', 'Urmia', 37.55, 45.07, 7, 38]],
  اردبیل: [['اردبیل', 'Ardabil', 38.25, 48.295, 6, 28]],
  اصفهان: [
    ['اصفهان', 'Isfahan', 32.655, 51.67, 13, 58],
    ['کاشان', 'Kashan', 33.985, 51.435, 6, 30],
  ],
  البرز: [['کرج', 'Karaj', 35.82, 50.96, 10, 52]],
  ایلام: [['ایلام', 'Ilam', 33.637, 46.42, 4, 22]],
  بوشهر: [['بوشهر', 'Bushehr', 28.955, 50.84, 5, 32]],
  تهران: [
    ['تهران', 'Tehran', 35.7, 51.39, 19, 105],
    ['پردیس', 'Pardis', 35.745, 51.81, 5, 44],
    ['دماوند', 'Damavand', 35.715, 52.065, 5, 26],
    ['لواسان', 'Lavasan', 35.82, 51.64, 4, 120],
  ],
  'چهارمحال و بختیاری': [['شهرکرد', 'Shahr-e Kord', 32.325, 50.86, 5, 24]],
  'خراسان جنوبی': [['بیرجند', 'Birjand', 32.865, 59.22, 5, 20]],
  'خراسان رضوی': [
    ['مشهد', 'Mashhad', 36.3, 59.58, 13, 48],
    ['نیشابور', 'Nishapur', 36.213, 58.795, 5, 20],
  ],
  'خراسان شمالی': [['بجنورد', 'Bojnurd', 37.475, 57.33, 5, 20]],
  خوزستان: [
    ['اهواز', 'Ahvaz', 31.32, 48.68, 11, 36],
    ['آبادان', 'Abadan', 30.345, 48.3, 5, 20],
    ['دزفول', 'Dezful', 32.38, 48.4, 5, 24],
  ],
  زنجان: [['زنجان', 'Zanjan', 36.675, 48.485, 6, 30]],
  سمنان: [['سمنان', 'Semnan', 35.575, 53.395, 5, 26]],
  'سیستان و بلوچستان': [['زاهدان', 'Zahedan', 29.495, 60.86, 8, 22]],
  فارس: [['شیراز', 'Shiraz', 29.61, 52.53, 12, 52]],
  قزوین: [['قزوین', 'Qazvin', 36.275, 50.005, 6, 34]],
  قم: [['قم', 'Qom', 34.64, 50.88, 9, 34]],
  کردستان: [['سنندج', 'Sanandaj', 35.315, 46.995, 6, 32]],
  کرمان: [['کرمان', 'Kerman', 30.285, 57.07, 9, 30]],
  کرمانشاه: [['کرمانشاه', 'Kermanshah', 34.33, 47.07, 8, 30]],
  'کهگیلویه و بویراحمد': [['یاسوج', 'Yasuj', 30.668, 51.588, 4, 24]],
  گلستان: [['گرگان', 'Gorgan', 36.84, 54.435, 6, 32]],
  گیلان: [
    ['رشت', 'Rasht', 37.28, 49.585, 7, 42],
    ['لاهیجان', 'Lahijan', 37.207, 50.005, 4, 36],
  ],
  لرستان: [['خرم‌آباد', 'Khorramabad', 33.487, 48.355, 5, 24]],
  مازندران: [
    ['ساری', 'Sari', 36.565, 53.06, 6, 38],
    ['آمل', 'Amol', 36.47, 52.35, 5, 33],
    ['بابل', 'Babol', 36.545, 52.68, 5, 34],
    ['چالوس', 'Chalus', 36.655, 51.42, 4, 45],
    ['رامسر', 'Ramsar', 36.905, 50.66, 4, 48],
  ],
  مرکزی: [['اراک', 'Arak', 34.09, 49.69, 7, 28]],
  هرمزگان: [
    ['بندرعباس', 'Bandar Abbas', 27.19, 56.28, 8, 34],
    ['کیش', 'Kish', 26.54, 53.98, 6, 95],
  ],
  همدان: [['همدان', 'Hamadan', 34.8, 48.515, 7, 34]],
  یزد: [['یزد', 'Yazd', 31.89, 54.355, 9, 36]],
};

/**
 * Keyed by province, like the cities. Villages have prices, so there are listings within their few
 * kilometres too.
 */
const villages: Readonly<Record<string, readonly Row[]>> = {
  البرز: [['کردان', 'Kordan', 35.94, 50.82, 3, 60]],
  گیلان: [['ماسوله', 'Masuleh', 37.155, 48.99, 1, 20]],
  مازندران: [['رودبارک', 'Rudbarak', 36.47, 51.12, 3, 55]],
};

/**
 * Keyed by city. A district's circle is much smaller than its city's, and that is what lets its
 * price prevail: Vanak reaches 1.3 km, Tehran 19. Ground between the districts falls back to the
 * price of the city.
 */
const districts: Readonly<Record<string, readonly Row[]>> = {
  تهران: [
    ['ونک', 'Vanak', 35.757, 51.41, 1.3, 150],
    ['تجریش', 'Tajrish', 35.805, 51.43, 1.3, 190],
    ['زعفرانیه', 'Zaferaniyeh', 35.807, 51.412, 0.9, 240],
    ['الهیه', 'Elahiyeh', 35.791, 51.427, 0.9, 250],
    ['نیاوران', 'Niavaran', 35.815, 51.47, 1.4, 210],
    ['فرمانیه', 'Farmanieh', 35.799, 51.463, 1.1, 215],
    ['پاسداران', 'Pasdaran', 35.772, 51.466, 1.5, 165],
    ['قلهک', 'Gholhak', 35.775, 51.44, 1, 165],
    ['میرداماد', 'Mirdamad', 35.761, 51.435, 0.8, 165],
    ['سعادت‌آباد', 'Saadat Abad', 35.785, 51.375, 1.8, 165],
    ['شهرک غرب', 'Shahrak-e Gharb', 35.757, 51.373, 1.4, 170],
    ['پونک', 'Punak', 35.762, 51.336, 1.5, 125],
    ['جنت‌آباد', 'Jannat Abad', 35.75, 51.305, 1.5, 105],
    ['چیتگر', 'Chitgar', 35.745, 51.21, 2.2, 110],
    ['یوسف‌آباد', 'Yusef Abad', 35.735, 51.406, 0.9, 140],
    ['گیشا', 'Gisha', 35.734, 51.376, 0.8, 130],
    ['امیرآباد', 'Amir Abad', 35.725, 51.391, 0.9, 125],
    ['سیدخندان', 'Seyed Khandan', 35.744, 51.443, 1, 130],
    ['ستارخان', 'Sattarkhan', 35.721, 51.361, 1.1, 110],
    ['صادقیه', 'Sadeghiyeh', 35.72, 51.335, 1.1, 108],
    ['اکباتان', 'Ekbatan', 35.708, 51.308, 0.9, 115],
    ['نارمک', 'Narmak', 35.738, 51.498, 1.4, 105],
    ['تهرانپارس', 'Tehranpars', 35.735, 51.535, 1.9, 95],
    ['انقلاب', 'Enghelab', 35.701, 51.391, 0.9, 95],
    ['جمهوری', 'Jomhuri', 35.693, 51.41, 0.9, 85],
    ['پیروزی', 'Piruzi', 35.692, 51.475, 1.4, 88],
    ['نازی‌آباد', 'Nazi Abad', 35.645, 51.4, 1.3, 62],
    ['تهرانسر', 'Tehransar', 35.697, 51.258, 1.8, 75],
    ['شهر ری', 'Rey', 35.592, 51.435, 2.5, 52],
  ],
  کرج: [
    ['عظیمیه', 'Azimiyeh', 35.845, 50.995, 1.4, 78],
    ['گوهردشت', 'Gohardasht', 35.838, 50.935, 1.6, 62],
    ['مهرشهر', 'Mehrshahr', 35.8, 50.895, 2.2, 60],
    ['فردیس', 'Fardis', 35.735, 50.98, 2.4, 42],
  ],
  اصفهان: [
    ['چهارباغ', 'Chaharbagh', 32.64, 51.668, 1, 85],
    ['مرداویج', 'Mardavij', 32.615, 51.68, 1.2, 95],
    ['ملک‌شهر', 'Malekshahr', 32.712, 51.645, 1.5, 46],
  ],
  مشهد: [
    ['سجاد', 'Sajjad', 36.318, 59.555, 1, 95],
    ['احمدآباد', 'Ahmad Abad', 36.293, 59.578, 1, 80],
    ['وکیل‌آباد', 'Vakil Abad', 36.335, 59.51, 1.6, 62],
    ['قاسم‌آباد', 'Ghasem Abad', 36.36, 59.525, 1.4, 42],
  ],
  شیراز: [
    ['معالی‌آباد', 'Maali Abad', 29.66, 52.482, 1.4, 78],
    ['قصرالدشت', 'Ghasrodasht', 29.642, 52.503, 1.3, 85],
  ],
  تبریز: [
    ['ولیعصر', 'Valiasr', 38.066, 46.355, 1.4, 90],
    ['ائل‌گلی', 'El Goli', 38.027, 46.365, 1.3, 85],
  ],
  رشت: [['گلسار', 'Golsar', 37.305, 49.59, 1.3, 68]],
  اهواز: [['کیانپارس', 'Kianpars', 31.345, 48.69, 1.5, 62]],
  یزد: [['صفائیه', 'Safaiyeh', 31.865, 54.345, 1.6, 55]],
};

const placeOf = (kind: PlaceKind, parentName: string, [name, englishName, ...figures]: Row): Place => {
  // Rest destructuring leaves the four or five numbers in the order of the row. A missing price
  // becomes 0, which keeps the place out of the price lookup.
  const [latitude, longitude, radiusKm, usualPrice = 0] = figures;
  return { kind, name, englishName, parentName, latitude, longitude, radiusKm, usualPrice };
};

/**
 * The key of each group becomes the parent's name, and the groups and their rows keep the order in
 * which they are written.
 */
const placesIn = (kind: PlaceKind, rows: Readonly<Record<string, readonly Row[]>>) =>
  Object.entries(rows).flatMap(([parent, places]) => places.map((row) => placeOf(kind, parent, row)));

/** From the largest kind to the smallest. */
export const places: readonly Place[] = [
  ...provinces.map((row) => placeOf('province', '', row)),
  ...placesIn('city', cities),
  ...placesIn('village', villages),
  ...placesIn('district', districts),
];

/**
 * Keyed by the Persian name alone, so a province and a city that share a name, such as Qom, share
 * one entry. Places with the same Persian name need the same English one, as the last in the list
 * wins.
 */
const englishNames = new Map(places.map(({ name, englishName }) => [name, englishName]));

/**
 * Only English is translated; other languages get the name as the table has it. A name without an
 * entry is returned unchanged.
 */
export const nameIn = (language: AppLanguage, name: string): string =>
  (language === 'en' && englishNames.get(name)) || name;

/** What begins with the words comes first. */
export function findPlaces(words: string, limit: number): readonly Place[] {
  // The words and the names go through the same normalization, so a query typed with the Arabic
  // kaf still finds the Persian spelling of Kermanshah.
  const wanted = normalizeForSearch(words.trim());
  // Rank 0 is for a match at the start of either name, 1 for a match further in, 2 for none. For
  // "isfah" the positions are -1 in the Persian name and 0 in the English one, so Isfahan ranks 0.
  const rankOf = ({ name, englishName }: Place) => {
    const found = [name, englishName].map((text) => normalizeForSearch(text).indexOf(wanted));
    return found.includes(0) ? 0 : found.some((at) => at > 0) ? 1 : 2;
  };
  // The sort is stable, so within a rank the order of the list holds and the province of Isfahan
  // comes before the city. The limit is applied last; cutting earlier could drop a better match
  // that stands further down.
  return places
    .map((place) => ({ place, rank: rankOf(place) }))
    .filter(({ rank }) => rank < 2)
    .sort((a, b) => a.rank - b.rank)
    .slice(0, limit)
    .map(({ place }) => place);
}

/**
 * The box encloses the circle of the place, so its corners lie outside the radius.
 */
export const boxOf = (place: Place): Box => boxAround(place, place.radiusKm);

/**
 * Smallest radius first, because the lookup takes the first circle that holds the point. At the
 * centre of Vanak that gives 150, although Tehran, at 105, holds the point as well; the other way
 * round, no district inside a city's circle would ever set a price. Of two overlapping circles
 * with equal radii, the one earlier in the list wins. A point exactly on the edge counts as
 * inside.
 */
const built = places.filter(({ usualPrice }) => usualPrice > 0).toSorted((a, b) => a.radiusKm - b.radiusKm);

/** What a square metre usually costs at a point, in million tomans; nothing where no town is. */
export const usualPriceAt = (point: Point): number | undefined =>
  built.find((place) => distanceKm(place, point) <= place.radiusKm)?.usualPrice;
