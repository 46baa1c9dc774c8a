// FaceDetectorWorker WIDTH HEIGHT
//
// The game's second program. It finds a face in a picture, so that the game itself need not load OpenCV. The picture is its open file
// number 3: rows from the top, four bytes a pixel (alpha, red, green, blue). Messages are lines on the standard input and output:
//
//     "detectFace"  is answered "noFace", or "onDetectedFace" and then 8 bytes: x, y, width and height as big-endian 16-bit numbers
//     "test"        is not answered
//
// Anything else is an error that ends it. So does the end of its input, which is why it never outlives the game.
#include <iostream>
#include <opencv2/imgproc.hpp>
#include <opencv2/objdetect.hpp>
#include <random>
#include <unistd.h>

namespace {

constexpr int PictureFile = 3;
constexpr int LargestSide = 4096; // half of the largest photo
constexpr int SmallestFace = 100;
constexpr double ScaleStep = 1.1;
constexpr int Neighbours = 3; // so many more windows must agree on a face
constexpr auto WrongMessage = "리시브 메세지가 잘못했어";

// The fraction is cut off. 0 for what cannot be the side of a picture.
int side(const char* text)
{
    const double number = std::atof(text);
    return number >= 1 && number < LargestSide + 1 ? int(number) : 0;
}

class Main {
public:
    Main(int imageWidth, int imageHeight) : width_(imageWidth), height_(imageHeight) { }

    void listen() const
    {
        for (std::string message; std::getline(std::cin, message);) {
            if (message == "detectFace")
                detectFace();
            else if (message != "test")
                throw std::runtime_error(WrongMessage);
        }
    }

private:
    // Pixels that the file lacks stay black; bytes to spare are not read.
    cv::Mat greyPicture() const
    {
        // One byte further on, the pixels read as red, green, blue and an alpha, which is ignored anyway.
        std::vector<uint8_t> imageBytes(size_t(width_) * height_ * 4 + 1);
        if (pread(PictureFile, imageBytes.data(), imageBytes.size() - 1, 0) < 0) throw std::runtime_error("there is no picture");
        cv::Mat grey;
        cv::cvtColor(cv::Mat(height_, width_, CV_8UC4, &imageBytes[1]), grey, cv::COLOR_RGBA2GRAY);
        return grey;
    }

    std::vector<cv::Rect> faces() const
    {
        if (std::min(width_, height_) < SmallestFace) return {};
        cv::CascadeClassifier detector;
        if (!detector.load(FACE_CASCADE)) throw std::runtime_error("cannot read " FACE_CASCADE);
        std::vector<cv::Rect> found;
        detector.detectMultiScale(greyPicture(), found, ScaleStep, Neighbours, 0, {SmallestFace, SmallestFace});
        return found;
    }

    void detectFace() const
    {
        const auto found = faces();
        std::cout << (found.empty() ? "noFace\n" : "onDetectedFace\n");
        if (!found.empty()) {
            std::random_device dice;
            const cv::Rect face = found[std::uniform_int_distribution<size_t>(0, found.size() - 1)(dice)];
            for (const int value : {face.x, face.y, face.width, face.height}) std::cout << char(value >> 8) << char(value);
        }
        std::cout.flush();
    }

    int width_, height_;
};

} // namespace

int main(int count, char** arguments)
{
    try {
        if (count != 3) throw std::runtime_error("the game starts this program, with a picture's width and height");
        Main(side(arguments[1]), side(arguments[2])).listen();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "error FaceDetectorWorker: " << error.what() << '\n';
        return 1;
    }
}
