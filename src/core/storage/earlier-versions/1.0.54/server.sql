CREATE TABLE person (
    id TEXT PRIMARY KEY,
    mobile TEXT NOT NULL UNIQUE,
    firstName TEXT NOT NULL,
    lastName TEXT,
    currencyId TEXT,
    role TEXT NOT NULL,
    password TEXT,
    source TEXT,
    createdAt TEXT NOT NULL
  ) STRICT;
INSERT INTO person VALUES ('03904194-328f-45d9-995e-22bd67e9c077', '09120001111', '09120001111', NULL, '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e5d', 'member', NULL, NULL, '2026-12-31T05:17:29.118Z');
CREATE TABLE session (
    id TEXT PRIMARY KEY,
    personId TEXT NOT NULL,
    access TEXT NOT NULL UNIQUE,
    accessUntil INTEGER NOT NULL,
    refresh TEXT NOT NULL,
    earlierRefresh TEXT,
    ip TEXT NOT NULL,
    userAgent TEXT NOT NULL,
    createdAt TEXT NOT NULL
  ) STRICT;
INSERT INTO session VALUES ('fc91509a-9bab-48a1-a8d6-d5a16604e4b3', '03904194-328f-45d9-995e-22bd67e9c077', 'bmx8LAHsuHzd3bnhTWD5qphf18XG12lUknPBZwETjNg', 1798697849137, 'nJ19sAM16ddHnZ7aSI8OtukxEU7Ie__JnGidcvXoKjQ', NULL, '127.0.0.1', 'lightMyRequest', '2026-12-31T05:17:29.138Z');
CREATE TABLE fingerprint (
    credentialId TEXT PRIMARY KEY,
    id TEXT NOT NULL,
    personId TEXT NOT NULL,
    publicKey TEXT NOT NULL,
    deviceName TEXT NOT NULL,
    platform TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    lastUsedAt TEXT
  ) STRICT;
CREATE TABLE record (
    seq INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    kind TEXT NOT NULL,
    id TEXT NOT NULL,
    doc TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    editedAt TEXT NOT NULL,
    deletedAt TEXT, madeAt TEXT,
    UNIQUE (owner, kind, id)
  ) STRICT;
INSERT INTO record VALUES (1, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e5d', '{"name":"تومان","decimalPlaces":0}', '2026-12-31T05:17:28.707Z', '2026-12-31T05:17:28.707Z', NULL, '2026-12-31T05:17:28.707Z');
INSERT INTO record VALUES (2, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e', '{"name":"ریال","decimalPlaces":0}', '2026-12-31T05:17:28.707Z', '2026-12-31T05:17:28.707Z', NULL, '2026-12-31T05:17:28.707Z');
INSERT INTO record VALUES (3, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f01', '{"name":"دلار آمریکا","decimalPlaces":2}', '2026-12-31T05:17:28.707Z', '2026-12-31T05:17:28.707Z', NULL, '2026-12-31T05:17:28.707Z');
INSERT INTO record VALUES (4, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f01', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f01","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"usd_market","isActive":true}', '2026-12-31T05:17:28.707Z', '2026-12-31T05:17:28.707Z', NULL, '2026-12-31T05:17:28.707Z');
INSERT INTO record VALUES (5, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f02', '{"name":"یورو","decimalPlaces":2}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (6, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f02', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f02","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"eur_market","isActive":true}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (7, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f03', '{"name":"درهم امارات","decimalPlaces":2}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (8, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f03', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f03","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"aed_market","isActive":true}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (9, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f04', '{"name":"لیر ترکیه","decimalPlaces":2}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (10, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f04', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f04","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"try_market","isActive":true}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (11, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7001', '{"name":"نقدی","code":"cash","color":"#22C55E"}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (12, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7002', '{"name":"کارت‌خوان","code":"pos","color":"#4B8CF7"}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (13, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7003', '{"name":"کارت به کارت","code":"card","color":"#F5C542"}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (14, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7004', '{"name":"پرداخت اینترنتی","code":"online","color":"#F97316"}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (15, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7005', '{"name":"چک","code":"cheque","color":"#8B5CF6"}', '2026-12-31T05:17:28.708Z', '2026-12-31T05:17:28.708Z', NULL, '2026-12-31T05:17:28.708Z');
INSERT INTO record VALUES (16, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '148f61d7-3c14-40ac-a457-a2db1b2183f4', '{"name":"خوراک خانه","icon":"cart-shopping","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0}', '2026-12-31T05:17:29.120Z', '2026-12-31T05:17:29.120Z', NULL, '2026-12-31T05:17:29.120Z');
INSERT INTO record VALUES (17, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '79043440-054e-4a74-ac36-3ad7497e670a', '{"name":"سوپرمارکت","icon":"basket","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"148f61d7-3c14-40ac-a457-a2db1b2183f4"}', '2026-12-31T05:17:29.120Z', '2026-12-31T05:17:29.120Z', NULL, '2026-12-31T05:17:29.120Z');
INSERT INTO record VALUES (18, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '00c097d7-eb63-4639-9cd0-3cf58967993b', '{"name":"میوه و سبزی","icon":"apple-whole","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"148f61d7-3c14-40ac-a457-a2db1b2183f4"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (19, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'eed6e3bd-c332-41cd-b683-862d3e3c313e', '{"name":"نان","icon":"bread-slice","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"148f61d7-3c14-40ac-a457-a2db1b2183f4"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (20, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'b0f00d1b-ee27-4242-b920-7e202bf87b93', '{"name":"گوشت و مرغ","icon":"drumstick-bite","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"148f61d7-3c14-40ac-a457-a2db1b2183f4"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (21, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '828bc67a-a260-4757-bd9f-379bae60595c', '{"name":"بیرون‌بر و رستوران","icon":"utensils","iconColor":"#F79009","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (22, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '10f089cf-93d9-4ae4-a89a-7cd27ee75830', '{"name":"رستوران","icon":"utensils","iconColor":"#F79009","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"828bc67a-a260-4757-bd9f-379bae60595c"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (23, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '3107e018-ba51-431b-9735-885f1f5dd27d', '{"name":"کافه","icon":"coffee","iconColor":"#F79009","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"828bc67a-a260-4757-bd9f-379bae60595c"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (24, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '2ad43c72-7967-42c5-9f6d-3e01bcb32b02', '{"name":"خانه","icon":"house","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (25, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'c55da153-32da-4343-ba09-b349f919642b', '{"name":"اجاره","icon":"key","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"2ad43c72-7967-42c5-9f6d-3e01bcb32b02"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (26, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '1b8ef754-d410-4e9d-861e-a210f2fa87d0', '{"name":"شارژ ساختمان","icon":"building","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"2ad43c72-7967-42c5-9f6d-3e01bcb32b02"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (27, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '2772209c-6c49-4d66-ab36-4043c3414126', '{"name":"تعمیرات","icon":"wrench","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"2ad43c72-7967-42c5-9f6d-3e01bcb32b02"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (28, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '839093e2-74a1-48cb-876f-f1647f31030f', '{"name":"وسایل خانه","icon":"couch","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"2ad43c72-7967-42c5-9f6d-3e01bcb32b02"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (29, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'e12904d3-3df2-4a50-83c2-902895bd2aa5', '{"name":"قبض‌ها","icon":"receipt","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (30, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '56bbdd1a-9b97-4d0e-8896-75c91c8887c9', '{"name":"برق","icon":"bolt","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"e12904d3-3df2-4a50-83c2-902895bd2aa5"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (31, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '06edbdff-30c7-465a-a846-792c080b6093', '{"name":"آب","icon":"droplet","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"e12904d3-3df2-4a50-83c2-902895bd2aa5"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (32, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'c99d11ed-ad52-47b0-a8df-f7556eb113e0', '{"name":"گاز","icon":"fire","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"e12904d3-3df2-4a50-83c2-902895bd2aa5"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (33, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '45825f22-38e3-4a0c-8582-cf51e1116081', '{"name":"اینترنت","icon":"wifi","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"e12904d3-3df2-4a50-83c2-902895bd2aa5"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (34, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '8283aa0c-b7ed-4997-aecd-cff4076e5c19', '{"name":"موبایل","icon":"mobile-screen","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":4,"parentId":"e12904d3-3df2-4a50-83c2-902895bd2aa5"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (35, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'e506c772-4ab2-4c15-9d25-52935d039175', '{"name":"رفت‌وآمد","icon":"car","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":4}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (36, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '7449a490-9664-432a-8a85-7630882f38e0', '{"name":"بنزین","icon":"gas-pump","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"e506c772-4ab2-4c15-9d25-52935d039175"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (37, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '93892e8c-663d-4da9-a1b5-ed4deb8a21e0', '{"name":"تاکسی","icon":"taxi","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"e506c772-4ab2-4c15-9d25-52935d039175"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (38, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '75f72e69-232a-4423-b836-59d3a9c975ff', '{"name":"مترو و اتوبوس","icon":"bus","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"e506c772-4ab2-4c15-9d25-52935d039175"}', '2026-12-31T05:17:29.121Z', '2026-12-31T05:17:29.121Z', NULL, '2026-12-31T05:17:29.121Z');
INSERT INTO record VALUES (39, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'dc19bc33-2880-4a56-9280-63909ce4f37d', '{"name":"سرویس و تعمیر خودرو","icon":"wrench","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"e506c772-4ab2-4c15-9d25-52935d039175"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (40, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '86ec1633-3caf-478d-a956-5835849ff005', '{"name":"سلامت","icon":"heart-pulse","iconColor":"#F04438","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":5}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (41, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'a3b93f99-6e6d-477f-af30-f11b34c05baa', '{"name":"پزشک","icon":"stethoscope","iconColor":"#F04438","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"86ec1633-3caf-478d-a956-5835849ff005"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (42, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '04ce9bee-e85c-40ea-89bb-6724af85f519', '{"name":"دارو","icon":"pills","iconColor":"#F04438","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"86ec1633-3caf-478d-a956-5835849ff005"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (43, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'af28b372-6810-4b04-9fb9-53e9b0ffcd6b', '{"name":"آموزش","icon":"graduation-cap","iconColor":"#7A5AF8","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":6}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (44, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'd0ee63c9-beb8-4cad-8cd3-e7537e2363a0', '{"name":"مدرسه و دانشگاه","icon":"book","iconColor":"#7A5AF8","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"af28b372-6810-4b04-9fb9-53e9b0ffcd6b"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (45, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'e6a923a1-dc21-472a-afa4-e037029d37a4', '{"name":"کلاس","icon":"chalkboard","iconColor":"#7A5AF8","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"af28b372-6810-4b04-9fb9-53e9b0ffcd6b"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (46, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'c971a91f-4aea-40cf-9477-ea6cda8f86da', '{"name":"پوشاک","icon":"shirt","iconColor":"#EE46BC","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":7}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (47, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'f87474fe-099a-49d5-82bb-98f14617f8a3', '{"name":"آرایش و بهداشت","icon":"brush","iconColor":"#C11574","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":8}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (48, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '9756ac40-1c32-43ae-a36c-bd47bbd6ffff', '{"name":"تفریح و سفر","icon":"umbrella-beach","iconColor":"#0E7090","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":9}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (49, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '20397b4a-46fe-4c70-b7f1-8970f9f5a31b', '{"name":"سفر","icon":"plane","iconColor":"#0E7090","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"9756ac40-1c32-43ae-a36c-bd47bbd6ffff"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (50, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '0e6dd857-7a34-439b-be64-d5e56be0ed74', '{"name":"سینما و سرگرمی","icon":"film","iconColor":"#0E7090","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"9756ac40-1c32-43ae-a36c-bd47bbd6ffff"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (51, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '1cd0a655-1e28-4a3a-bef5-8a0e0be5ad15', '{"name":"فرزند","icon":"children","iconColor":"#66C61C","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":10}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (52, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'e8527514-4092-4545-b62c-77b8288bf682', '{"name":"هدیه و مهمانی","icon":"gift","iconColor":"#B42318","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":11}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (53, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'db12cad8-141d-4b44-9177-f4299036d90e', '{"name":"بیمه","icon":"shield","iconColor":"#175CD3","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":12}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (54, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '05114e7f-9d10-4cac-a9a2-3fa97f8cde5b', '{"name":"سرمایه‌گذاری","icon":"chart-line","iconColor":"#9E77ED","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":13}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (55, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'd68f828c-99bb-4550-963d-a9cccf9873f9', '{"name":"قسط و وام","icon":"file-invoice-dollar","iconColor":"#5925DC","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":14,"templateId":"29000cba-865d-4b30-bdca-d5190761062d"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (56, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '1a3e3206-1be4-4ca5-960d-ffc14b21cace', '{"name":"سایر هزینه‌ها","icon":"ellipsis","iconColor":"#667085","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":15,"templateId":"0192a1c8-3f3e-8eb7-9a0b-1c2d3e4f5a6b"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (57, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '907fc1fd-54a1-4ed0-bf6b-5e5a03cbed4e', '{"name":"حقوق","icon":"briefcase","iconColor":"#12B76A","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":0}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (58, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'b18815d2-15d6-4cc1-883f-616f85b4b8b3', '{"name":"پاداش و عیدی","icon":"award","iconColor":"#DC6803","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":1}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (59, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '1fc0a19a-c5db-41df-b09c-8dcb15aefc53', '{"name":"کار آزاد","icon":"laptop","iconColor":"#2E90FA","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":2}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (60, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'f0f184d2-2350-40dc-967f-659b4d178cdd', '{"name":"سود بانکی","icon":"percent","iconColor":"#3E4784","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":3}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (61, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', '233ea7de-b741-44fc-afd5-640393ecaf58', '{"name":"سایر درآمدها","icon":"coins","iconColor":"#667085","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":4,"templateId":"0192a1c7-2e2d-7f0a-d5b7-8c9d0e1f2a3b"}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (62, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction-category', 'e49c7764-587b-439d-9aad-86c953ae9795', '{"name":"انتقال بین حساب‌ها","icon":"right-left","iconColor":"#667085","type":"enteghal","isPublic":false,"isNeed":false,"sortOrder":0}', '2026-12-31T05:17:29.122Z', '2026-12-31T05:17:29.122Z', NULL, '2026-12-31T05:17:29.122Z');
INSERT INTO record VALUES (63, '03904194-328f-45d9-995e-22bd67e9c077', 'hesab-banki', 'e4371a6c-fcae-4c1b-a1a1-10bf3ac300c4', '{"name":"کیف پول نقدی","bank":"","mojodiAvaliye":"0","mojodi":"0","parseOtpSms":false,"mojodiAvaliyeTarikh":"2026-12-31T05:17:29.120Z","noe":"cash"}', '2026-12-31T05:17:29.128Z', '2026-12-31T05:17:29.128Z', NULL, '2026-12-31T05:17:29.128Z');
INSERT INTO record VALUES (64, '03904194-328f-45d9-995e-22bd67e9c077', 'reminder_daily', 'f37be2f6-d676-4b04-ba64-9c9422fae8bc', '{"kind":"tx_log","title":"","timeOfDay":"21:00","active":true}', '2026-12-31T05:17:29.128Z', '2026-12-31T05:17:29.128Z', NULL, '2026-12-31T05:17:29.128Z');
INSERT INTO record VALUES (65, '03904194-328f-45d9-995e-22bd67e9c077', 'reminder_daily', '86901086-6923-41ae-badd-6e0f655f6af6', '{"kind":"due","title":"","timeOfDay":"09:00","active":true}', '2026-12-31T05:17:29.128Z', '2026-12-31T05:17:29.128Z', NULL, '2026-12-31T05:17:29.128Z');
INSERT INTO record VALUES (67, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction', 'bread', '{"mablagh":"20000","transactionType":"hazine","tarikh":"2026-12-01T08:00:00.000Z","hesabBankiId":"card","description":"نان","tags":[],"includeInReport":true,"karmozd":"0","rasidCount":0}', '2026-12-31T05:17:29.329Z', '2026-12-31T05:17:29.329Z', NULL, '2026-12-31T05:17:29.329Z');
INSERT INTO record VALUES (69, '03904194-328f-45d9-995e-22bd67e9c077', 'transaction', 'milk', '{"mablagh":"50000","transactionType":"hazine","tarikh":"2026-12-01T08:00:00.000Z","hesabBankiId":"card","description":"شیر","tags":[],"includeInReport":true,"karmozd":"0","rasidCount":0}', '2026-12-31T05:17:29.344Z', '2026-12-31T05:17:29.344Z', NULL, '2026-12-31T05:17:29.344Z');
INSERT INTO record VALUES (70, '03904194-328f-45d9-995e-22bd67e9c077', 'hesab-banki', 'card', '{"name":"کارت","bank":"","mojodiAvaliye":"900000","mojodi":"830000","lastTransactionAt":"2026-12-01T08:00:00.000Z","parseOtpSms":false,"rang":""}', '2026-12-31T05:17:29.345Z', '2026-12-31T05:17:29.319Z', NULL, '2026-12-31T05:17:29.319Z');
CREATE INDEX recordChange ON record (owner, kind, seq);
CREATE TABLE movement (
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    txn TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;
INSERT INTO movement VALUES ('03904194-328f-45d9-995e-22bd67e9c077', 'card', '2026-12-01T08:00:00.000Z', 'bread', -20000.0);
INSERT INTO movement VALUES ('03904194-328f-45d9-995e-22bd67e9c077', 'card', '2026-12-01T08:00:00.000Z', 'milk', -50000.0);
CREATE INDEX movementOfAccount ON movement (owner, account, at, rials);
CREATE INDEX movementOfTransaction ON movement (owner, txn);
CREATE TABLE statedBalance (
    number INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;
CREATE TABLE acceptedOp (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    touched TEXT NOT NULL, version TEXT,
    PRIMARY KEY (owner, id)
  ) STRICT, WITHOUT ROWID;
CREATE TABLE answeredCall (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    answer TEXT NOT NULL,
    PRIMARY KEY (owner, id)
  ) STRICT;
CREATE TABLE telemetry (
    number INTEGER PRIMARY KEY,
    sender TEXT NOT NULL,
    kind TEXT NOT NULL,
    receivedAt TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
CREATE INDEX telemetryOfKind ON telemetry (kind, sender);
CREATE TABLE setting (
    owner TEXT NOT NULL,
    name TEXT NOT NULL,
    value TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    PRIMARY KEY (owner, name)
  ) STRICT, WITHOUT ROWID;
INSERT INTO setting VALUES ('', 'tokenKey', '"-wqmIcAOirDVRbiKJyNNU81H4f3zNqDHUwgGy0a7qmg"', '2026-12-31T05:17:28.703Z');
INSERT INTO setting VALUES ('03904194-328f-45d9-995e-22bd67e9c077', 'language', '"en"', '2026-12-31T05:17:29.300Z');
CREATE TABLE goalMember (
    id TEXT PRIMARY KEY,
    owner TEXT NOT NULL,
    goalId TEXT NOT NULL,
    mobile TEXT NOT NULL,
    name TEXT NOT NULL,
    status TEXT NOT NULL,
    UNIQUE (owner, goalId, mobile)
  ) STRICT;
CREATE INDEX goalMemberByMobile ON goalMember (mobile);
CREATE TABLE inviteCode (
    code TEXT PRIMARY KEY,
    kind TEXT NOT NULL,
    target TEXT NOT NULL,
    UNIQUE (kind, target)
  ) STRICT, WITHOUT ROWID;
CREATE TABLE walletEntry (
    number INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    reason TEXT NOT NULL,
    kind TEXT NOT NULL,
    about TEXT NOT NULL,
    rials INTEGER NOT NULL,
    createdAt TEXT NOT NULL,
    UNIQUE (owner, reason)
  ) STRICT;
CREATE TABLE referral (
    friend TEXT PRIMARY KEY,
    inviter TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    confirmedAt TEXT
  ) STRICT;
CREATE INDEX referralByInviter ON referral (inviter);
CREATE TABLE rewardClaim (
    id TEXT PRIMARY KEY,
    owner TEXT NOT NULL,
    rewardId TEXT NOT NULL,
    period TEXT NOT NULL,
    note TEXT NOT NULL,
    status TEXT NOT NULL,
    refusal TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    reviewedAt TEXT
  ) STRICT;
CREATE INDEX rewardClaimByOwner ON rewardClaim (owner, rewardId, period);
CREATE TABLE attachment (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    owner TEXT NOT NULL,
    objectType TEXT NOT NULL,
    objectColumn TEXT NOT NULL,
    objectId TEXT NOT NULL,
    fileName TEXT NOT NULL,
    bytes BLOB NOT NULL
  ) STRICT;
CREATE INDEX attachmentOfObject ON attachment (owner, objectType, objectId);
CREATE TABLE dongGroup (
    id TEXT PRIMARY KEY,
    title TEXT NOT NULL,
    createdById TEXT NOT NULL
  ) STRICT;
CREATE TABLE dongMember (
    id TEXT PRIMARY KEY,
    dongId TEXT NOT NULL,
    mobile TEXT NOT NULL,
    displayName TEXT NOT NULL,
    status TEXT NOT NULL,
    isOwner INTEGER NOT NULL,
    isActive INTEGER NOT NULL,
    UNIQUE (dongId, mobile)
  ) STRICT;
CREATE INDEX dongMemberByMobile ON dongMember (mobile);
CREATE TABLE dongExpense (
    id TEXT PRIMARY KEY,
    dongId TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
CREATE INDEX dongExpenseOfGroup ON dongExpense (dongId);
CREATE TABLE call (
    number INTEGER PRIMARY KEY,
    at TEXT NOT NULL,
    personId TEXT,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    status INTEGER NOT NULL,
    ms REAL NOT NULL,
    ip TEXT NOT NULL,
    device TEXT NOT NULL,
    platform TEXT NOT NULL,
    version TEXT NOT NULL
  ) STRICT;
INSERT INTO call VALUES (1, '2026-12-31T05:17:29.112Z', NULL, 'POST', '/auth/mobile/check', 200, 34.399918000000071, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (2, '2026-12-31T05:17:29.149Z', NULL, 'POST', '/auth/register/mobile/verify', 200, 36.576375999999982, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (3, '2026-12-31T05:17:29.356Z', '03904194-328f-45d9-995e-22bd67e9c077', 'POST', '/sync/push', 200, 56.367853000000196, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (4, '2026-12-31T05:17:29.405Z', '03904194-328f-45d9-995e-22bd67e9c077', 'POST', '/sync/pull-all', 200, 4.2739739999997255, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (5, '2026-12-31T05:17:29.533Z', '03904194-328f-45d9-995e-22bd67e9c077', 'POST', '/sync/ack', 200, 4.6194799999998395, '127.0.0.1', 'lightMyRequest', '', '');
CREATE INDEX callByTime ON call (at);
CREATE INDEX callOfPerson ON call (personId, at);
CREATE TABLE routeDay (
    day TEXT NOT NULL,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    calls INTEGER NOT NULL,
    refused INTEGER NOT NULL,
    failed INTEGER NOT NULL,
    ms REAL NOT NULL,
    slowestMs REAL NOT NULL,
    PRIMARY KEY (day, method, route)
  ) STRICT, WITHOUT ROWID;
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/auth/mobile/check', 1, 0, 0, 34.399918000000071, 34.399918000000071);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/auth/register/mobile/verify', 1, 0, 0, 36.576375999999982, 36.576375999999982);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/sync/ack', 1, 0, 0, 4.6194799999998395, 4.6194799999998395);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/sync/pull-all', 1, 0, 0, 4.2739739999997255, 4.2739739999997255);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/sync/push', 1, 0, 0, 56.367853000000196, 56.367853000000196);
CREATE TABLE visit (
    personId TEXT NOT NULL,
    day TEXT NOT NULL,
    hour INTEGER NOT NULL,
    lastAt TEXT NOT NULL,
    calls INTEGER NOT NULL,
    writes INTEGER NOT NULL,
    platform TEXT NOT NULL,
    version TEXT NOT NULL,
    PRIMARY KEY (personId, day, hour)
  ) STRICT, WITHOUT ROWID;
INSERT INTO visit VALUES ('03904194-328f-45d9-995e-22bd67e9c077', '2026-12-31', 5, '2026-12-31T05:17:29.533Z', 3, 3, '', '');
CREATE INDEX visitByDay ON visit (day);
PRAGMA user_version = 10;
