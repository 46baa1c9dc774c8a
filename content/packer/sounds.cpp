/*
 * Reads the sound recipes and packs them as Ogg Vorbis files. readSounds files each recipe under
 * its first word, and packSounds gives each one with a place a product. Synthesis and encoding
 * happen only when the product's recipe is carried out.
 */
#include "sounds.h"

#include "synth.h"

#include <algorithm>
#include <vorbis/vorbisenc.h>

// "samples" holds one list for each channel. The first sets the length, so the others must not be
// shorter.
static std::string encodeVorbis(const Samples& samples)
{
    constexpr float quality = .3;
    constexpr size_t samplesAtOnce = 4096;

    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state encoder;
    vorbis_block block;
    ogg_stream_state stream;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, samples.size(), sampleRate, quality);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&encoder, &info);
    vorbis_block_init(&encoder, &block);
    // The stream's number is fixed, so that equal samples do not give files that differ in it.
    ogg_stream_init(&stream, 1);

    std::string bytes;
    const auto writePages = [&] {
        for (ogg_page page; ogg_stream_flush(&stream, &page);)
            bytes.append(page.header, page.header + page.header_len).append(page.body, page.body + page.body_len);
    };
    ogg_packet headers[3];
    vorbis_analysis_headerout(&encoder, &comment, &headers[0], &headers[1], &headers[2]);
    for (auto& header : headers) ogg_stream_packetin(&stream, &header);
    // Flushed before the first sound, because Vorbis wants the audio to begin on a fresh page.
    writePages();

    // 10000 samples go in as 4096, 4096, 1808 and 0; the count starts at 1 only to enter the loop.
    for (size_t done = 0, count = 1; count > 0; done += count) { // a last round without samples ends the stream
        count = std::min(samplesAtOnce, samples[0].size() - done);
        float** buffers = vorbis_analysis_buffer(&encoder, samplesAtOnce);
        for (const auto& channel : samples) std::copy_n(channel.begin() + done, count, *buffers++);
        vorbis_analysis_wrote(&encoder, count);
        for (ogg_packet packet; vorbis_analysis_blockout(&encoder, &block) == 1;) {
            vorbis_analysis(&block, &packet);
            ogg_stream_packetin(&stream, &packet);
        }
        writePages();
    }

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&encoder);
    vorbis_comment_clear(&comment);
    // The info is cleared last, since the encoder's state refers to it.
    vorbis_info_clear(&info);
    return bytes;
}

Sounds readSounds()
{
    Sounds sounds;
    // emplace keeps the first recipe of a name; a second one is reported and dropped.
    for (const auto& entry : readEntriesBelow("content/sounds"))
        if (const auto [first, isNew] = sounds.emplace(split(entry.text, " ")[0], entry); !isNew)
            complain(entry.where, first->first + " is already given at " + first->second.where);
    return sounds;
}

// The place in the file is left out, so moving a recipe to another line does not make it a
// different sound.
std::string ingredientsOf(const Entry& sound)
{
    std::string ingredients = "sound 1\n" + sound.text;
    for (const auto& voice : sound.more) ingredients += '\n' + voice.text;
    return ingredients;
}

void packSounds(const Sounds& sounds, Products& products)
{
    for (const auto& [name, sound] : sounds)
        attempt(sound.where, [&] {
            // The work refers to the entry and does not copy it, so the sounds must outlive the
            // products.
            const Recipe ogg{ingredientsOf(sound), [&](const fs::path& file) { writeFile(file, encodeVorbis(synthesise(sound))); }};
            // A sound whose section has no folder gets no file of its own, yet stays among the
            // sounds.
            if (const auto& folder = placeNamed(sound.section); !folder.empty())
                products.push_back({folder + name + ".ogg", sound.where, ogg});
        });
}
